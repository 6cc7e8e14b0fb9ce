import type { ChatCard, PickedItem } from '@/domain/chat'

/** What a card says of an order or an item. */
export const cardOf = ({ id, name, image, orderStatus, workerId }: PickedItem, businessType: ChatCard['businessType']): ChatCard =>
  ({ businessId: id, businessType, orderStatus, orderName: name, orderImage: image, workerId })
