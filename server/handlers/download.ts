import { onExternal } from '../core/on'

// Stands in for the app store: opens the app itself
onExternal('GET app/download', () => new Response(null, { status: 302, headers: { Location: '/#/pages/index/welcome' } }))
