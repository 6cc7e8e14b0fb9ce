/*
 * Types the land lease requests: saving a form, browsing, reading one lease or its publisher,
 * changing the release state and deleting.
 */
import type { LandLease, LandPublisher, LeaseForm, LeaseState } from '../landLease'

declare module '../operation' {
  // `edit` carries only the id and isRelease, so changes to the content cannot go through it. Of
  // the two lists, only queryLandLeasePageList takes landType and transferType, and it requires
  // both.
  interface Operations {
    'DELETE landLease/landLease/delete': { takes: { id: string } }
    'POST landLease/landLease/edit': { takes: { id: string; isRelease: LeaseState } }
    'POST landLease/landLease/saveLandLease': { takes: LeaseForm }
    'GET landLease/landLease/queryById': { takes: { id: string }; answers: LandLease }
    'GET landLease/landLease/queryLandLeaseList': { takes: PageAsked; answers: LandLease[] }
    'POST landLease/landLease/queryLandLeasePageList': { takes: { landType: string; transferType: string } & PageAsked; answers: LandLease[] }
    'GET landLease/landLease/userById': { takes: { userId: string }; answers: LandPublisher }
  }
}
