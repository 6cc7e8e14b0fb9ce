import { protocol } from '../core/protocol'

protocol({
  // Only ours: without a signing key on the server, the app goes on without the instant-messaging service
  'GET hierarchicalsystem/Tencent/getUserSig': {},
})
