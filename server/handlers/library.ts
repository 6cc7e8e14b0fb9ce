import type { LibraryEntry } from '../../src/domain/library'
import type { Variety } from '../../src/domain/variety'
import { onPublic, paged } from '../core/on'
import { entryText } from '../seed/library'

const contains = (entry: LibraryEntry, words: string) => `${entry.title} ${entry.content.replace(/<[^<>]*>/g, ' ')}`.includes(words)

onPublic('GET knowledge/technicalLibrary/list', ({ data, db }) =>
  paged(db.library.filter(one => one.status === 'Y' && one.classification === data.classification && contains(one, data.name ?? '')), data))

/** A crop variety as a library entry, for shared links and the list of variety names. */
const entryOf = (one: Variety): LibraryEntry => ({
  id: one.id,
  title: one.approvedName,
  registrationNo: one.approvalId,
  content: entryText(`${one.cropVariety}品种，适宜种植地区：${one.suitablePlantArea}。`, [
    `特征特性|${one.characteristics}`, `产量和抗性表现|${one.yieldResistance}`, `主要栽培措施|${one.cultivationMeasure}`,
  ]),
  picture: one.approvedImages,
  classification: '',
  status: 'Y',
})

onPublic('GET knowledge/technicalLibrary/queryById', ({ data, db }) => {
  const variety = db.varieties.find(one => one.id === data.id)
  return variety ? entryOf(variety) : db.library.find(one => one.id === data.id)
})
