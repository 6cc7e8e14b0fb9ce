import { longestLine, longestText } from '@/domain/limits'

/** Gives a text field without a `maxlength` the limit of the server. */
export function limitText({ target }: FocusEvent) {
  if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement) || target.maxLength >= 0) return
  target.maxLength = target instanceof HTMLInputElement ? longestLine : longestText
}
