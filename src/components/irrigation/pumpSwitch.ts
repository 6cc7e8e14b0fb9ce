import { onScopeDispose, ref } from 'vue'
import { queryDetailByMcuId, remoteSwitchqp } from '@/api/waterCard'
import type { IrrigationDevice, PumpCommand } from '@/domain/irrigationDevice'
import { usePage } from '@/kit'
import { Failed } from '@/kit/outcome'
import { useUntilAnswered } from '@/utils/untilAnswered'

/** After a command the pump's state is checked this many times, once a second. */
const maxChecks = 10

/** The last command to each pump that it has not carried out yet. They outlive the page, so that `resume` can go on checking. */
const pending = new Map<string, { command: PumpCommand; sentAt: number } & Pick<Failed, 'endRequest'>>()

/** A pump that has not switched by then, in ms after the command, won't do so any more. */
const longestDelay = 60_000
const underWay = () => [...pending.values()].filter(one => Date.now() - one.sentAt < longestDelay).map(one => one.command)

/** After this the same command is a new one, also if its response was lost. */
function forgetCommand(mcuId: string) {
  pending.get(mcuId)?.endRequest?.()
  pending.delete(mcuId)
}

type Pump = Pick<IrrigationDevice, 'mcuId' | 'isUse' | 'cardNum'>

/**
 * Switches pumps on the user's water card, one at a time, and checks whether they have switched.
 * `onSwitched` is called when a pump reports its new state, even after the checks have timed out.
 */
export function usePumpSwitch(onSwitched: (pump: Pump) => unknown) {
  const page = usePage()
  const untilAnswered = useUntilAnswered()
  /** The pump has not carried out its command yet; the page shows `waitCover`. */
  const waiting = ref(false)
  /** The pump is being checked, or `onSwitched` is still running. */
  const checking = ref(false)
  /** the command whose effect is being checked */
  let checkedCommand: PumpCommand | undefined
  /** The last command or check has no response yet, so the pump may be on or off. */
  let isUnsure = false
  /** Counts the calls of `cancelChecks`, so that a command that was sent before the last call starts no checks. */
  let cancellations = 0
  let stopChecking = () => {}

  function stopWaiting() {
    stopChecking()
    waiting.value = checking.value = false
  }
  /** Stops the checks when the user leaves the page, which loads the current state when it shows again. */
  function cancelChecks() {
    cancellations++
    checkedCommand = undefined
    stopWaiting()
  }
  onScopeDispose(cancelChecks)

  /** Loads the pump's state and tells whether it has carried out the command. */
  async function check(command: PumpCommand) {
    const { mcuId } = command
    isUnsure = true
    const { isUse, cardNum } = await queryDetailByMcuId({ mcuId })
    const hasSwitched = isUse === (command.cmdCode === 'OPEN_PUMP' ? 1 : 0)
    if (checkedCommand !== command) return hasSwitched
    isUnsure = false
    if (hasSwitched) {
      checkedCommand = undefined
      forgetCommand(mcuId)
      stopChecking()
      await onSwitched({ mcuId, isUse, cardNum: cardNum || command.cardNum })
      stopWaiting()
    }
    return hasSwitched
  }

  function checkUntilSwitched(command: PumpCommand, onTimeout?: () => void) {
    checkedCommand = command
    isUnsure = checking.value = true
    stopChecking()
    let checksLeft = maxChecks
    let lastCheck: Promise<unknown>
    stopChecking = page.every(1000, () => {
      if (checksLeft-- > 0) return void (lastCheck = check(command))
      stopWaiting()
      onTimeout?.()
      // After a network error the pump may be running, so check once more as soon as there is a network
      lastCheck.catch(async error => {
        if (error instanceof Failed) await untilAnswered(async () => checkedCommand === command && await check(command))
      })
    })
  }

  /** Sends a command. `onTimeout` is called if the pump has not switched after all checks. */
  async function sendCommand(command: PumpCommand, onTimeout?: () => void) {
    const { mcuId, cmdCode } = command
    const isStop = cmdCode === 'CLOSE_PUMP'
    const cancellationsBefore = cancellations
    // Otherwise nobody would know later whether the pump has got the command
    if (!navigator.onLine) throw new Failed('There is no network')
    waiting.value = isStop
    try {
      // The pump may have carried out the same command before, although the response got lost
      const earlier = checkedCommand?.mcuId === mcuId && checkedCommand.cmdCode === cmdCode && checkedCommand
      if (earlier && isUnsure && await check(earlier)) return
      // It may also still be starting. Stopping twice does no harm, but a second start would be paid, too
      const start = !isStop && underWay().find(one => one.mcuId === mcuId && one.cmdCode === cmdCode)
      if (start) {
        waiting.value = true
        if (checkedCommand !== start || !checking.value) checkUntilSwitched(start, onTimeout)
        return
      }
      forgetCommand(mcuId)
      pending.set(mcuId, { command, sentAt: Date.now() })
      await remoteSwitchqp(command)
    } catch (error) {
      waiting.value = false
      const sent = pending.get(mcuId)
      if (sent?.command === command) {
        if (error instanceof Failed) sent.endRequest = error.endRequest
        else pending.delete(mcuId)
      }
      if (error instanceof Failed && cancellationsBefore === cancellations) checkUntilSwitched(command)
      throw error
    }
    if (cancellationsBefore !== cancellations) return
    waiting.value = true
    checkUntilSwitched(command, onTimeout)
  }

  /** Goes on checking a command that was sent within the last minute, to the given pump or to any. Pages call this after loading. */
  function resume(mcuId?: string) {
    const command = underWay().filter(one => !mcuId || one.mcuId === mcuId).at(-1)
    if (page.isVisible() && command) checkUntilSwitched(command)
  }

  return { waiting, checking, sendCommand, resume, cancelChecks }
}
