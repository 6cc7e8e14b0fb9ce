import { getRequestListener } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { networkInterfaces } from 'node:os'
import { operations } from './core/app'
import { findHandler } from './core/on'
import { serveSockets } from './core/sockets'

const dist = process.env.DIST ?? 'dist'

// After `npm start | head` nobody reads the output any more, and the server goes on silently. Without this, logging an error would cause
// another error, which would be logged, and so on
for (const output of [process.stdout, process.stderr]) output.on('error', () => {})

/** Serves the files of the built app, and answers every other path as an operation. */
function builtApp(): RequestListener {
  const site = new Hono()
    .use(compress())
    .use('/assets/*', serveStatic({ root: dist, precompressed: true, onFound: (_, c) => c.header('Cache-Control', 'public, max-age=31536000, immutable') }))
    .use(serveStatic({ root: dist, precompressed: true, onFound: (_, c) => c.header('Cache-Control', 'no-cache') }))
    .route('/', operations)
  return getRequestListener(site.fetch)
}

/** Serves the app from its sources, with hot reload. */
async function sourceApp(): Promise<RequestListener> {
  const { createServer: createVite } = await import('vite')
  const vite = await createVite({ appType: 'spa', server: { middlewareMode: true, hmr: { server } } })
  const answer = getRequestListener(operations.fetch)
  return (request, response) => {
    // The app's requests are known by their header, also those that no handler answers; all others, such as for files, by their handler
    const forServer = request.method !== 'GET' || request.headers['x-device-type'] || findHandler('GET', request.url!.slice(1).split('?')[0]!)
    if (forServer) void answer(request, response)
    else vite.middlewares(request, response)
  }
}

// On a weak signal a video takes longer than Node's five minutes
const server = createServer({ requestTimeout: 0 })
server.on('request', process.argv.includes('--dev') ? await sourceApp() : builtApp())
serveSockets(server)

server.listen(Number(process.env.PORT ?? 0), () => {
  // An uncaught error concerns one request and must not stop the server
  for (const event of ['uncaughtException', 'unhandledRejection']) process.on(event, error => console.error(error))
  const { port } = server.address() as AddressInfo
  if (process.send) {
    // Started by the browser tests
    process.send({ port })
    return
  }
  const phoneAddress = Object.values(networkInterfaces()).flat().find(one => one?.family === 'IPv4' && !one.internal)?.address
  console.log(`\n  The app is open at   http://localhost:${port}`)
  if (phoneAddress) console.log(`  On a phone nearby    http://${phoneAddress}:${port}`)
  console.log(`  SMS that it "sends"  http://localhost:${port}/inbox\n`)
})

if (process.send) {
  const { serveTestCommands } = await import('./testCommands')
  serveTestCommands()
}
