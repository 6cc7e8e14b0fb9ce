/*
 * Requests to the server's image understanding: adding an entry, creating a poster, listing and
 * counting. Only the count goes through `getNumber`.
 */
import { getMany, getNumber, post } from '@/utils/operation'

export const createPosterImage = post('imageUnderstanding/imageUnderstanding/createPosterImage')
export const identifyAdd = post('imageUnderstanding/imageUnderstanding/add')
export const queryCount = getNumber('imageUnderstanding/imageUnderstanding/queryCount')
export const selectList = getMany('imageUnderstanding/imageUnderstanding/selectList')
