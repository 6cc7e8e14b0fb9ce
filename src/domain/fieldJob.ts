/** Words for work on a farm, with the code of the job type. If several match at the same position, the first row counts. */
const jobForms: [RegExp, string][] = [
  [/修剪|剪(?!羊?毛)|疏[花果]|套袋|抹芽|拉枝/, '0006'],
  [/育[苗秧]|嫁接/, '0013'],
  [/打[^，。]{0,3}[药剂]|喷药|植保|飞防/, '0002'],
  [/施肥|[撒上追][^，。]{0,3}[肥粪]/, '0012'],
  [/打杈|打顶|整枝|[绑吊][^，。]{0,4}[蔓秧]|授粉|[盖铺揭]地?膜/, '0003'],
  [/[喂养放](?:羊|猪|牛|鸡|鸭|鱼)|养殖|剪羊?毛|捡(?:鸡|鸭|鹅)?蛋|挤奶/, '0010'],
  [/分拣|挑拣|装箱|包装|打包|剥|脱粒|砸|分级/, '0011'],
  [/焊|盖(?!膜|地膜)|[搭建修]大?棚|[砌垒]|修(?=水?渠|路|房|墙)|搬砖|搭[^，。]{0,3}[架棚]/, '0015'],
  [/[砍伐锯放][^，。]{0,3}树|树[^，。]{0,4}(?:放倒|砍|伐|锯)/, '0008'],
  [/[栽种植][^，。]{0,2}树/, '0005'],
  [/绿化|草[坪皮]|绿篱|花坛/, '0014'],
  [/收(?![工费入到购据获割]|割机|获机)|收[割获](?!机)|[掰割摘采拔砍刨挖薅拾捡扒掐](?!草(?!莓)|[沟坑井])|[该要]起(?=[了，。]|$)|打(?=核桃|枣|板栗|芝麻|柿子)|[出起](?=花生|红薯|地瓜|土豆|大?蒜|[大生]?姜|大?葱|山药|萝卜)/, '0009'],
  [/栽|插[^，。]?秧|播种|耩|点(?=玉米|花生|豆)|种(?![子了过的]|植?大?户|粮大户)/, '0004'],
  [/[浇薅拔锄除][^，。]{0,4}[草地]|浇|装|卸|搬|扛|抬|拉(?![肚机])|铺|挖|晒|翻[地秧粪]|整地|捆|看(?=场|水|瓜|果园|大?棚)|扫|刮|刷|剥|[杂小]工/, '0001'],
]
/** Places that tell the job type if the text names no work. */
const placeForms: [RegExp, string][] = [[/果树|果园/, '0006'], [/大棚/, '0003'], [/[羊猪牛鸡鸭鹅鱼](?:圈|舍|棚|塘)/, '0010']]

/** One expression with a group for each row, so that a text is searched only once. */
const combine = (forms: typeof jobForms) => new RegExp(forms.map(([form]) => `(${form.source})`).join('|'))
const [anyJob, anyPlace] = [combine(jobForms), combine(placeForms)]
const everyJob = new RegExp(anyJob, 'g')

const codeOf = (found: RegExpExecArray, forms: typeof jobForms) => forms[found.slice(1).findIndex(Boolean)]![1]

/** The first job in a text, with its words and position. `isPlace`: it was only concluded from the place. */
export function jobIn(text: string): { code: string; verb: string; at: number; isPlace?: boolean } | undefined {
  // "雇3个小工盖大棚" is about the shed. The text keeps its length, so positions stay right
  const job = anyJob.exec(text.replace(/[杂小]工/g, '工人')) ?? anyJob.exec(text)
  if (job) return { code: codeOf(job, jobForms), verb: job[0], at: job.index }
  const place = anyPlace.exec(text)
  return place ? { code: codeOf(place, placeForms), verb: place[0], at: place.index, isPlace: true } : undefined
}

/** The codes of all jobs that a text names, such as "0009,0001" of "收白菜装车". */
export const jobsIn = (text: string) =>
  [...new Set([...text.matchAll(everyJob)].map(found => codeOf(found, jobForms)))].join() || (jobIn(text)?.code ?? '')
