/** The category that stands for everything from the fields. */
export const allProduce = '1888041633858715650'
