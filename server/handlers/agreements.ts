import { onPublic, onExternal, paged } from '../core/on'
import type { Database } from '../core/database'

onPublic('GET system_settings/systemSettings/list', ({ data, db }) =>
  paged(db.agreements.filter(one => one.category === data.category)))

/** An agreement as a page of its own website. */
const pageOf = (title: string, category: string, db: Database) => new Response(
  `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
<body style="margin:16px;font:16px/1.7 sans-serif"><h1 style="font-size:20px">${title}</h1>${db.agreements.find(one => one.category === category)?.content ?? ''}</body></html>`,
  { headers: { 'Content-Type': 'text/html; charset=utf-8' } },
)

onExternal('GET agreements/join.htm', ({ db }) => pageOf('商户入驻协议', 'residency_agreement', db))
onExternal('GET agreements/nongBank.html', ({ db }) => pageOf('银行入驻协议', 'bank_enter_agree', db))
