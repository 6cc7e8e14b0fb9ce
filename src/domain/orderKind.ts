// The server numbers the kinds of orders anew from place to place. Each numbering has its enum here, and names its fields.

/** `orderType` of after-sales cases and of order notices. */
export enum OrderKind {
  supply = 1,
  hire = 2,
  work = 3,
}

/** `orderType` of the orders that a chat offers, `businessType` of the card that an order becomes there. */
export enum ChatOrderKind {
  hire = 1,
  supply = 2,
}

/** `orderType` of what somebody says of an order, `type` of the page on which they write it. */
export enum CommentedKind {
  supply = 1,
  work = 2,
  hire = 3,
}

/** `type` in the list of what somebody has said, or can say. */
export enum EvaluationKind {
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

/** `type` of what is taken off the order centre. */
export enum RemovedKind {
  hire = 2,
  purchase = 3,
}
