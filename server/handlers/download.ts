import { onOutside } from '../core/on'

// Whoever has no app gets it from the store; here the app itself stands in for it
onOutside('GET app/download', () => new Response(null, { status: 302, headers: { Location: '/#/pages/index/welcome' } }))
