// The server uses different codes for the same kinds of records in browsing history, page views, likes, favourites and follows

/** `browseType` of an entry in the browsing history, and of the list of such entries. */
export enum FootprintKind {
  news = 1,
  work = 2,
  worker = 3,
  machine = 4,
  supply = 5,
}

/** `type` of a counted page view. Pages of machines and supplies send their `ItemKind` instead. */
export enum ViewKind {
  machineDemand = 3,
  work = 4,
  worker = 5,
}

/** `likeType`. */
export enum LikeKind {
  news = 1,
  post = 5,
  comment = 6,
}

/** `correlationType` of a liked rating. */
export enum LikedRating {
  supply = 3,
  machine = 4,
}

/** `type` of a favourite. */
export enum FavouriteKind {
  news = 1,
  supply = 2,
  post = 3,
}

/** `concernType`. A follow refers to a shop by its company key, and to an enterprise or a person by id. */
export enum FollowKind {
  shop = 1,
  enterprise = 2,
  person = 3,
}
