import { answerChip } from './chips'
import { findMachine, findSupply, findWork, findWorkers } from './finding'
import { tellPrices } from './prices'
import { type Question, type Reply, say, type Thought } from './question'
import { tellWeather } from './weather'

/** In this order: what is meant most exactly comes first. */
const thoughts: Thought[] = [answerChip, tellPrices, tellWeather, findWorkers, findWork, findSupply, findMachine]

export function think(question: Question): Reply {
  for (const thought of thoughts) {
    const reply = thought(question)
    if (reply) return reply
  }
  return say('这个问题我还答不好。')
}
