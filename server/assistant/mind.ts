import { advise, helpPoisoned } from './advice'
import { answerChip } from './chips'
import { hearDemand } from './demand'
import { findMachine, findSupply, findWork, findWorkers } from './finding'
import { findMachineWork } from './machineWork'
import { findOrders, helpPublish, showPage } from './own'
import { tellPrices } from './prices'
import type { Question, Reply, Thought } from './question'
import { findNews, findVarieties } from './reading'
import { chat, giveUp } from './smallTalk'
import { tellWeather } from './weather'

/** What is meant most exactly comes first. */
const thoughts: Thought[] = [
  helpPoisoned, answerChip, hearDemand, helpPublish, findOrders, tellPrices, tellWeather, advise, findVarieties, findNews,
  findMachineWork, findWorkers, findWork, findSupply, findMachine, showPage, chat,
]

export function think(question: Question): Reply {
  for (const thought of thoughts) {
    const reply = thought(question)
    if (reply) return reply
  }
  return giveUp(question)
}
