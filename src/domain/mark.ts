// What people look at, like, keep and follow has numbers of its own in each of the server's operations

/** `browseType`: leaves a footprint, and names a list of footprints. */
export enum FootprintKind {
  news = 1,
  work = 2,
  worker = 3,
  machine = 4,
  supply = 5,
}

/** `type` of a page that counts how often it is opened; those of an item send their `ItemKind`. */
export enum ViewKind {
  machineWork = 3,
  work = 4,
  worker = 5,
}

/** `likeType`. */
export enum LikeKind {
  news = 1,
  post = 5,
  comment = 6,
}

/** `correlationType` of a liked review. */
export enum LikedReview {
  supply = 3,
  machine = 4,
}

/** `type` of a favourite. */
export enum FavouriteKind {
  news = 1,
  supply = 2,
  post = 3,
}

/** `concernType`: a shop goes by its company key, an enterprise and a person by their ids. */
export enum FollowKind {
  shop = 1,
  enterprise = 2,
  person = 3,
}
