import { renderSVG } from 'uqr'

interface Poster {
  /** as a `data:` URL */
  photo: string
  title: string
  price: string
  originalPrice: string
  /** the link in the QR code; empty for a poster without a code */
  openUrl: string
}

/** Escapes a text for XML. Characters that XML doesn't allow are removed, because one of them makes the whole SVG invalid. */
const escape = (text: string) => text
  .replace(/[^\t\n\r -\ud7ff\ue000-\ufffd\u{10000}-\u{10ffff}]/gu, '')
  .replace(/[<>&"]/g, sign => `&#${sign.charCodeAt(0)};`)

/** An upper limit for a text's width, in Chinese characters: the real width depends on the phone's font. */
const widthOf = (text: string) => [...text].reduce((width, sign) => width + (sign < '\u2000' ? 0.6 : 1), 0)

/** Breaks a text into at most `most` lines of `width` Chinese characters. Words and numbers stay whole, and no line begins with a comma. */
function linesOf(text: string, width: number, most: number): string[] {
  const lines = ['']
  for (const [piece] of text.replace(/\s+/g, ' ').trim().matchAll(/([!-~]{1,20}|.)[，。、；：！？”）》]?/gu)) {
    if (widthOf(lines.at(-1)! + piece) > width) lines.push('')
    lines[lines.length - 1] += piece
  }
  if (lines.length <= most) return lines
  return [...lines.slice(0, most - 1), `${[...lines[most - 1]!].slice(0, -1).join('')}…`]
}

/** A picture for sharing, as SVG: photo, title, price and QR code. */
export function drawPoster({ photo, title, price, originalPrice, openUrl }: Poster): string {
  // A poster without a code is made to be read, so it has room for more text
  const [size, most] = openUrl ? [41, 3] : [30, 12]
  const line = size * 1.5
  const lines = linesOf(title, Math.floor(670 / size), most)
  const foot = 790 + lines.length * line
  const height = foot + (openUrl || price ? 300 : 100)
  const prices = `${price && `￥${price}`}${originalPrice && ` ￥${originalPrice}`}`
  const priceSize = Math.min(60, 420 / widthOf(prices))

  return `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="${height}" viewBox="0 0 750 ${height}" font-family="PingFang SC, Noto Sans CJK SC, Microsoft YaHei, sans-serif">
<rect width="750" height="${height}" fill="#fff"/>
<image width="750" height="750" preserveAspectRatio="xMidYMid slice" href="${photo}"/>
<g fill="#1f2329" font-size="${size}" font-weight="${openUrl ? 600 : 400}">${
  lines.map((words, index) => `<text x="40" y="${826 + index * line}">${escape(words)}</text>`).join('')}</g>
<text x="40" y="${foot + 84}" font-size="${priceSize}" font-weight="700" fill="#f04a3a">${price && `￥${escape(price)}`}${
  originalPrice && `<tspan dx="14" font-size="${priceSize * 0.55}" font-weight="400" fill="#8a919f" text-decoration="line-through">￥${escape(originalPrice)}</tspan>`}</text>
<text x="40" y="${height - 36}" font-size="30" font-weight="600" fill="#00b578">青垄禾</text>
${openUrl && `<svg x="490" y="${foot + 14}" width="220" height="220">${renderSVG(openUrl, { ecc: 'M' })}</svg>
<text x="600" y="${height - 36}" font-size="22" text-anchor="middle" fill="#8a919f">长按识别二维码查看</text>`}
</svg>`
}
