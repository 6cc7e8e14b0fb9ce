import { added } from './enrolment'
import { jobCode, jobs, payOf, shareOf } from './farmWork'
import { type Amount, multiply } from './money'

/** Why a new farm work is not published, by the server's answer; an empty text: it is. */
export const postRefusal = (answer: unknown) => (answer === added ? '' : (typeof answer === 'string' && answer) || '发布失败')

/** A new farm work as its full form begins; the person who posts it joins later. */
export const newWork = () => ({
  chineseAddress: '',
  mapLongitude: '' as number | '',
  mapLatitude: '' as number | '',
  contactName: '',
  contactPhone: '',
  industryRequired: '' as number | '',
  peopleNumber: 1,
  /** mu of the whole field; the record says what each worker does of it */
  workloadMu: '' as number | '',
  /** yuan per mu */
  workQuotation: '',
  settlementMethod: '' as string | null,
  provideTransportation: '' as string | null,
  provideMeals: '' as 1 | '',
  startTime: '',
  workTitle: '',
  workDetails: '',
  jobRequirement: '2',
})
export type NewWork = ReturnType<typeof newWork>

/** Job types in the order of choosing, and what the person has named besides. */
export const professionOf = (chosen: string[], other: string) => [...chosen.map(jobCode), other].filter(Boolean).join()

export function readProfession(profession: string) {
  const parts = profession.split(',')
  const jobOf = (part: string) => jobs.find(job => jobCode(job) === part)
  return { chosen: parts.flatMap(part => jobOf(part) ?? []), other: parts.filter(part => !jobOf(part)).join() }
}

/** The first thing that a farm work cannot be published without; an empty text when nothing is missing. */
export function missingTerm({ chineseAddress, workloadMu, workQuotation, workTitle }: NewWork) {
  if (!chineseAddress) return '请输入工作地址'
  if (!Number(workloadMu)) return '请选择工作量'
  if (!workQuotation) return '请输入价格'
  return workTitle ? '' : '请输入工作标题'
}

type Terms = Partial<Record<'workQuotation' | 'workloadMu' | 'peopleNumber', Amount>>

/** mu for each; a number box that is being retyped is empty */
export const muPerPerson = ({ workloadMu, peopleNumber }: Terms) => shareOf(workloadMu, peopleNumber)

/** What each worker will get, and all of them together. */
export const costOf = (terms: Terms) => ({
  each: payOf({ workQuotation: terms.workQuotation, workloadMu: muPerPerson(terms) }),
  all: multiply(terms.workQuotation, terms.workloadMu),
})
