import { longestLine, longestText } from '@/domain/limits'

/** A field without a limit of its own takes no more than the server does. */
export function limitText({ target }: FocusEvent) {
  if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement) || target.maxLength >= 0) return
  target.maxLength = target instanceof HTMLInputElement ? longestLine : longestText
}
