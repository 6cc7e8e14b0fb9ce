// The server uses different codes for the same kinds of orders. Each enum names the fields in which its codes stand.

/** `orderType` of after-sales cases and of order notices. */
export enum OrderKind {
  supply = 1,
  hire = 2,
  work = 3,
}

/** `orderType` of the orders that can be sent in a chat, and `businessType` of the card with such an order. */
export enum ChatOrderKind {
  hire = 1,
  supply = 2,
}

/** `orderType` of a rating, and `type` of the page on which the user writes it. */
export enum RatedKind {
  supply = 1,
  work = 2,
  hire = 3,
}

/** `type` in the list of the user's written and possible ratings. */
export enum OwnRatingKind {
  work = 2,
  hire = 4,
  supply = 5,
}

/** `type` in the order centre. */
export enum OrderItemKind {
  postedWork = 1,
  ownJob = 2,
  hire = 3,
  purchase = 4,
}

/** `type` of a request that deletes an order from the order centre. */
export enum RemovedKind {
  hire = 2,
  purchase = 3,
}
