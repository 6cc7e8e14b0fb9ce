import { onOutside } from '../core/on'

onOutside('GET inbox', ({ data, db }) => db.inbox.filter(sms => !data.phone || sms.phone === data.phone))
