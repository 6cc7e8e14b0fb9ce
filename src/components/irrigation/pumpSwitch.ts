import { onScopeDispose, ref } from 'vue'
import { queryDetailByMcuId, remoteSwitchqp } from '@/api/waterCard'
import type { PumpCommand } from '@/domain/irrigationDevice'
import { usePage } from '@/kit'
import { Failed } from '@/utils/outcome'

/** how often the well is read, once a second, after it has taken a command */
const readings = 10

/** Switches pumps on the person's water card, one at a time. */
export function usePumpSwitch() {
  const page = usePage()
  /** A well has been told and has not followed yet; `waitCover` takes every tap meanwhile. */
  const waiting = ref(false)
  /** the command that the well is read for */
  let newest: PumpCommand | undefined
  let visit = 0
  let stopReading = () => {}

  function stopWaiting() {
    stopReading()
    waiting.value = false
  }
  /** The person turns away: whatever the well does now, the page finds out when it loads again. */
  function leave() {
    visit++
    newest = undefined
    stopWaiting()
  }
  onScopeDispose(leave)

  function readUntilFollowed(command: PumpCommand, followed: (isUse: number) => void, silent?: () => void) {
    const awaited = command.cmdCode === 'OPEN_PUMP' ? 1 : 0
    newest = command
    stopReading()
    let left = readings
    stopReading = page.every(1000, async () => {
      if (left-- === 0) {
        stopWaiting()
        return silent?.()
      }
      const { isUse } = await queryDetailByMcuId({ mcuId: command.mcuId })
      if (newest !== command || isUse !== awaited) return
      newest = undefined
      stopWaiting()
      followed(awaited)
    })
  }

  /**
   * Sends a command. `followed` hears once the well reports the new state, also when the news comes late;
   * `silent` hears when the wait is over without it.
   */
  async function turn(command: PumpCommand, followed: (isUse: number) => void, silent?: () => void) {
    const begun = visit
    waiting.value = command.cmdCode === 'CLOSE_PUMP'
    try {
      await remoteSwitchqp(command)
    } catch (error) {
      waiting.value = false
      // It may have reached the well although its answer got lost
      if (error instanceof Failed && begun === visit) readUntilFollowed(command, followed)
      throw error
    }
    if (begun !== visit) return
    waiting.value = true
    readUntilFollowed(command, followed, silent)
  }

  return { waiting, turn, leave }
}
