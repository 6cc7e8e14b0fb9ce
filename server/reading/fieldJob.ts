/** Words for work on a farm, with the code of the job type and works that are named so. If several match at the same position, the first row counts. */
export const jobForms: [form: RegExp, code: string, ...works: string[]][] = [
  [/[喂养放][羊猪牛鸡鸭鱼]|养殖|剪羊?毛|捡[鸡鸭鹅]?蛋|挤奶/, '0010', '喂羊', '剪羊毛', '捡鸡蛋'],
  [/修剪|剪|疏[花果]|套袋|抹芽|拉枝/, '0006', '剪果树', '疏花'],
  [/育[苗秧]|嫁接/, '0013', '育苗'],
  [/打[^，。]{0,3}[药剂]|喷药|植保|飞防/, '0002', '打除草剂'],
  [/施肥|[撒上追][^，。]{0,3}[肥粪]/, '0012', '撒有机肥'],
  [/打杈|打顶|整枝|[绑吊][^，。]{0,4}[蔓秧]|授粉|[盖铺揭]地?膜/, '0003', '绑黄瓜蔓', '盖地膜'],
  [/分拣|挑拣|装箱|包装|打包|剥|脱粒|砸|分级/, '0011', '装箱', '砸核桃'],
  [/焊|盖|[建修]大?棚|搭[^，。]{0,3}[架棚]|[砌垒]|修(?=水?渠|路|房|墙)|搬砖/, '0015', '盖大棚', '搭葡萄架', '修水渠'],
  [/[砍伐锯放][^，。]{0,3}树|树[^，。]{0,4}(?:放倒|砍|伐|锯)/, '0008', '砍杨树', '把树锯了'],
  [/[栽种植][^，。]{0,2}树/, '0005', '栽杨树'],
  [/绿化|草[坪皮]|绿篱|花坛/, '0014', '铲草皮'],
  [/收(?![工费入到购据]|[割获]机)/, '0009', '收玉米'],
  [/[掰割摘采拔砍刨挖薅拾捡扒掐](?!草(?!莓)|[沟坑井])/, '0009', '掰玉米', '摘草莓'],
  [/[出起](?=花生|红薯|地瓜|土豆|大?蒜|[大生]?姜|大?葱|山药|萝卜)|[该要]起(?=[了，。]|$)/, '0009', '起大蒜', '蒜该起了'],
  [/打(?=核桃|枣|板栗|芝麻|柿子)/, '0009', '打枣'],
  [/栽|插[^，。]?秧|播种|耩|点(?=玉米|花生|豆)|种(?![子了过的]|植?大?户|粮大户)/, '0004', '栽蒜', '点玉米', '种土豆'],
  [/[浇薅拔锄除][^，。]{0,4}[草地]|浇|看(?=场|水|瓜|果园|大?棚)|翻[地秧粪]|整地/, '0001', '薅草', '看瓜', '翻地'],
  [/装|卸|搬|扛|抬|拉(?![肚机])|铺|挖|晒|捆|扫|刮|刷|[杂小]工/, '0001', '卸化肥', '挖沟'],
]
/** Places that tell the job type if the text names no work. */
const placeForms: typeof jobForms = [[/果树|果园/, '0006'], [/大棚/, '0003'], [/[羊猪牛鸡鸭鹅鱼](?:圈|舍|棚|塘)/, '0010']]

/** One expression with a group for each row, so that a text is searched only once. */
const combine = (forms: typeof jobForms) => new RegExp(forms.map(([form]) => `(${form.source})`).join('|'))
const [anyJob, anyPlace] = [combine(jobForms), combine(placeForms)]
const everyJob = new RegExp(anyJob, 'g')

const codeOf = (found: RegExpExecArray, forms: typeof jobForms) => forms[found.slice(1).findIndex(Boolean)]![1]

/** The first job in a text, with its words and position. */
export function jobIn(text: string): { code: string; verb: string; at: number } | undefined {
  // "雇3个小工盖大棚" is about the shed. The text keeps its length, so positions stay right
  const job = anyJob.exec(text.replace(/[杂小]工/g, '工人')) ?? anyJob.exec(text)
  if (job) return { code: codeOf(job, jobForms), verb: job[0], at: job.index }
  const place = anyPlace.exec(text)
  return place ? { code: codeOf(place, placeForms), verb: place[0], at: place.index } : undefined
}

/** The codes of all jobs that a text names, such as "0009,0001" of "收白菜装车". */
export const jobsIn = (text: string) =>
  [...new Set([...text.matchAll(everyJob)].map(found => codeOf(found, jobForms)))].join() || (jobIn(text)?.code ?? '')
