/*
 * Lists inbox messages, for one phone number if given.
 */
import { onExternal } from '../core/on'

onExternal('GET inbox', ({ data, db }) => db.inbox.filter(sms => !data.phone || sms.phone === data.phone))
