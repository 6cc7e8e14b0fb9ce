/** What there is to do on a farm, by the code of its job type; what is said most exactly comes first. */
const jobForms: [RegExp, string][] = [
  [/修剪|剪枝|疏花|疏果|套袋|果树/, '0006'],
  [/育苗|嫁接/, '0013'],
  [/打(农|除草)?药|喷药|植保|飞防/, '0002'],
  [/施肥|撒肥/, '0012'],
  [/大棚/, '0003'],
  [/[喂养放](羊|猪|牛|鸡|鱼)|养殖/, '0010'],
  [/分拣|装箱|打包/, '0011'],
  [/电焊|焊|盖房|搭棚/, '0015'],
  [/收割(?!机)|收获(?!机)|收(?![割获购])|[掰割摘拔砍刨]/, '0009'],
  [/栽|种(?!子)/, '0004'],
  [/浇|除草|锄草|装车|卸车|搬|扛|杂工|小工/, '0001'],
]

/** The job that a text names, and where. */
export function jobIn(text: string): { code: string; verb: string; at: number } | undefined {
  for (const [form, code] of jobForms) {
    const found = form.exec(text)
    if (found) return { code, verb: found[0], at: found.index }
  }
  return undefined
}
