/**
 * Shortens an address at its beginning: places of one village differ only at the end. `room` is the number of characters that fit. The
 * default fills two lines of 14 px beside a card's picture; two lines over the whole width of a card have room for 44. Let the text wrap.
 */
export function shortAddress(address?: string | null, room = 24): string {
  // Some villages have characters that are two code units long
  const characters = [...(address ?? '')]
  return characters.length > room ? `…${characters.slice(1 - room).join('')}` : characters.join('')
}
