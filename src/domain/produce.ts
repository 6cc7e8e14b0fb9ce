/** Id of the category that contains all farm produce. */
export const allProduce = '1888041633858715650'
