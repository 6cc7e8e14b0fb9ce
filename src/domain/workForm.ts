import { addedAnswer } from './enrolment'
import { jobCode, jobs, shareOf, type WorkTerms } from './farmWork'
import { type Amount, multiply } from './money'
import { hasPassed } from './time'

/** Turns the server's answer to a new farm work into an error text; empty if the work is published. */
export const postRefusal = (answer: unknown) => (answer === addedAnswer ? '' : (typeof answer === 'string' && answer) || '发布失败')

/** Initial values of the form. It has a field for every term, but prices only by the mu, and the page holds the job types. */
export const newWork = () => ({
  chineseAddress: '',
  mapLongitude: '' as number | '',
  mapLatitude: '' as number | '',
  contactName: '',
  contactPhone: '',
  industryRequired: '' as number | '',
  peopleNumber: 1,
  /** mu of the whole field, while the stored farm work holds the mu for each worker */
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
} satisfies Record<Exclude<keyof WorkTerms, 'workloadUnit' | 'industryProfession'> | 'workTitle' | 'workDetails', unknown>)
export type NewWork = ReturnType<typeof newWork>

/** Joins the codes of the chosen job types and the text that the user has typed under "其他". */
export const professionOf = (chosen: string[], other: string) => [...chosen.map(jobCode), other].filter(Boolean).join()

export function readProfession(profession: string) {
  const parts = profession.split(',')
  const jobOf = (part: string) => jobs.find(job => jobCode(job) === part)
  return { chosen: parts.flatMap(part => jobOf(part) ?? []), other: parts.filter(part => !jobOf(part)).join() }
}

/** Error text for the first field that is missing, or for a start that has passed; empty if the form is complete. */
export function missingTerm({ chineseAddress, workloadMu, workQuotation, workTitle, startTime }: NewWork) {
  if (!chineseAddress) return '请输入工作地址'
  if (!Number(workloadMu)) return '请选择工作量'
  if (!workQuotation) return '请输入价格'
  if (!workTitle) return '请输入工作标题'
  return hasPassed(startTime) ? '开始时间已过，请重新选择' : ''
}

/** Whether a text names a day, such as "明早", "周三", "3天后" or "25号". */
export const namesDay = (text: string) => /[今明][天日早晚]|后天|[周期拜][一二三四五六日天末]|天[之以]?后|[\d一二三四五六七八九十][号日]/.test(text)

type Terms = Partial<Record<'workQuotation' | 'workloadMu' | 'peopleNumber', Amount>>

export const muPerPerson = ({ workloadMu, peopleNumber }: Terms) => shareOf(workloadMu, peopleNumber)

/** Pay of each worker, and of all together, in yuan. `all` is not `each` times the workers, because that would add up the rounding. */
export const costOf = (terms: Terms) => ({
  each: multiply(terms.workQuotation, muPerPerson(terms)),
  all: multiply(terms.workQuotation, terms.workloadMu),
})
