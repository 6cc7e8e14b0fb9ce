import { onOutside } from '../core/on'

// Stands in for the app store: opens the app itself
onOutside('GET app/download', () => new Response(null, { status: 302, headers: { Location: '/#/pages/index/welcome' } }))
