import { onScopeDispose, ref } from 'vue'
import { queryDetailByMcuId, remoteSwitchqp } from '@/api/waterCard'
import type { IrrigationDevice, PumpCommand } from '@/domain/irrigationDevice'
import { usePage } from '@/kit'
import { Failed } from '@/utils/outcome'
import { useUntilAnswered } from '@/utils/untilAnswered'

/** how often the well is read, once a second, after it has taken a command */
const readings = 10

/** The last command, until its well has followed. It outlives the page, for whoever leaves and comes back meanwhile. */
let sent: { command: PumpCommand; at: number } | undefined

type Pump = Pick<IrrigationDevice, 'mcuId' | 'isUse' | 'cardNum'>

/**
 * Switches pumps on the person's water card, one at a time. `followed` hears once a well reports the new state,
 * also when the news comes late.
 */
export function usePumpSwitch(followed: (pump: Pump) => unknown) {
  const page = usePage()
  const untilAnswered = useUntilAnswered()
  /** A well has been told and has not followed yet; `waitCover` takes every tap meanwhile. */
  const waiting = ref(false)
  /** A well is being read, or what it has said is still being taken in: what runs may change at any moment. */
  const reading = ref(false)
  /** the command that the well is read for */
  let newest: PumpCommand | undefined
  /** The well has not answered since it was last told or read: nobody knows what its pump does. */
  let isUnsure = false
  let visit = 0
  let stopReading = () => {}

  function stopWaiting() {
    stopReading()
    waiting.value = reading.value = false
  }
  /** The person turns away: whatever the well does now, the page finds out when it loads again. */
  function leave() {
    visit++
    newest = undefined
    stopWaiting()
  }
  onScopeDispose(leave)

  /** Tells whether the well has followed. */
  async function read(command: PumpCommand) {
    const { mcuId } = command
    isUnsure = true
    const { isUse, cardNum } = await queryDetailByMcuId({ mcuId })
    const hasFollowed = isUse === (command.cmdCode === 'OPEN_PUMP' ? 1 : 0)
    if (newest !== command) return hasFollowed
    isUnsure = false
    if (hasFollowed) {
      newest = sent = undefined
      stopReading()
      await followed({ mcuId, isUse, cardNum: cardNum || command.cardNum })
      stopWaiting()
    }
    return hasFollowed
  }

  function readUntilFollowed(command: PumpCommand, silent?: () => void) {
    newest = command
    isUnsure = reading.value = true
    stopReading()
    let left = readings
    let last: Promise<unknown>
    stopReading = page.every(1000, () => {
      if (left-- > 0) return void (last = read(command))
      stopWaiting()
      silent?.()
      // The pump may run by now: the page says so as soon as there is a network
      last.catch(async error => {
        if (error instanceof Failed) await untilAnswered(async () => newest === command && await read(command))
      })
    })
  }

  /** Sends a command; `silent` hears when the wait is over and the well has not followed. */
  async function turn(command: PumpCommand, silent?: () => void) {
    const begun = visit
    waiting.value = command.cmdCode === 'CLOSE_PUMP'
    try {
      // The first try may have reached the well although its answer got lost
      if (isUnsure && newest?.mcuId === command.mcuId && newest.cmdCode === command.cmdCode && await read(newest)) return
      sent = { command, at: Date.now() }
      await remoteSwitchqp(command)
    } catch (error) {
      waiting.value = false
      if (error instanceof Failed && begun === visit) readUntilFollowed(command)
      throw error
    }
    if (begun !== visit) return
    waiting.value = true
    readUntilFollowed(command, silent)
  }

  /** For whoever comes back within a minute: the well, if it is this one, may still have to follow when the page has loaded. */
  function resume(mcuId = sent?.command.mcuId) {
    if (page.inSight() && sent && sent.command.mcuId === mcuId && Date.now() - sent.at < 60_000) readUntilFollowed(sent.command)
  }

  return { waiting, reading, turn, resume, leave }
}
