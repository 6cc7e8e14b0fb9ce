import { protocol } from '../core/protocol'

// Only ours: without a signing key on the server, the app goes on without the instant-messaging service
protocol('GET hierarchicalsystem/Tencent/getUserSig', {})
