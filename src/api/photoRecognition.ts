import { get, post } from '@/utils/operation'

export const createPosterImage = post('imageUnderstanding/imageUnderstanding/createPosterImage')
export const identifyAdd = post('imageUnderstanding/imageUnderstanding/add')
export const queryCount = get('imageUnderstanding/imageUnderstanding/queryCount')
export const selectList = get('imageUnderstanding/imageUnderstanding/selectList')
