import { stableRandom } from '../seed/places'
import type { Reply } from './question'

const sampleAnswers = [
  '像是小麦叶片，叶面有零星的白色粉斑，可能是白粉病的初期。先看看田里是不是太密、湿气重；病叶超过一成，用戊唑醇喷一遍，隔7天再看。',
  '像是玉米叶片，心叶附近有一排小洞，可能是玉米螟咬的。扒开心叶找找虫粪，有虫就在傍晚往心叶里喷氯虫苯甲酰胺。',
  '像是番茄叶片，叶尖有水浸状的褐斑，可能是晚疫病。先通风降湿、摘掉病叶，再用烯酰吗啉喷叶子正反两面。',
  '像是大蒜叶片，叶尖发黄，多半是天冷或缺水。地里干就浇一遍小水，等几天看新叶，不急着打药。',
]

/** A made-up answer, which says so: the demo server doesn't recognise pictures. The same photo always gets the same answer. */
export const describePhoto = (path: string): Reply => ({
  itemType: 'yjsw',
  cont: `【演示识别】照片里${sampleAnswers[Math.floor(stableRandom(path) * sampleAnswers.length)]}这是演示版给出的示例，不是真的识别结果，用药前请让农技员看一眼。`,
})
