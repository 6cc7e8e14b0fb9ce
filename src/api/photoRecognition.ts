import { getMany, getNumber, post } from '@/utils/operation'

export const createPosterImage = post<string, { mainImage: string; title: string }>('imageUnderstanding/imageUnderstanding/createPosterImage')
export const identifyAdd = post<string, { image: string }>('imageUnderstanding/imageUnderstanding/add')
export const queryCount = getNumber<number, never>('imageUnderstanding/imageUnderstanding/queryCount')
export const selectList = getMany<{ createTime: string; imageUnderstandingList: { image: string }[] }, never>('imageUnderstanding/imageUnderstanding/selectList')
