import type { Component } from 'vue'
import findPeople from '@/components/secondary/findPeople.vue'
import findPeopleVertical from '@/components/secondary/findPeopleVertical.vue'
import findWork from '@/components/secondary/findWork.vue'
import findWorkVertic from '@/components/secondary/findWorkVertic.vue'
import machineryHor from '@/components/secondary/machinery-hor.vue'
import machineryVer from '@/components/secondary/machinery-ver.vue'
import productionHor from '@/components/secondary/production-hor.vue'
import productionVer from '@/components/secondary/production-ver.vue'
import shopdianpu from '@/components/merchants/shopdianpu.vue'
import { type FeedItem, FeedKind } from '@/domain/feedItem'

const rowCards: Record<string, Component> = {
  [FeedKind.worker]: findPeople, [FeedKind.work]: findWork, [FeedKind.machine]: machineryHor, [FeedKind.supply]: productionHor, [FeedKind.shop]: shopdianpu,
}
const columnCards: Record<string, Component> = {
  [FeedKind.worker]: findPeopleVertical, [FeedKind.work]: findWorkVertic, [FeedKind.machine]: machineryVer, [FeedKind.supply]: productionVer,
}

/** Card for a record in a list of full width. Kinds without a card aren't shown. */
export const rowCard = (item: FeedItem) => rowCards[String(item.different)]
/** Card for a record in a list with two columns. */
export const columnCard = (item: FeedItem) => columnCards[String(item.different)]
