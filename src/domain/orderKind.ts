// The server numbers the kinds of orders anew from place to place

/** `orderType` of after-sales cases and of order notices. */
export enum OrderKind {
  supply = 1,
  hire = 2,
  work = 3,
}
