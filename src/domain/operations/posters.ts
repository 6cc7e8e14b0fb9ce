/*
 * Types reading the data of a shared poster and creating poster images, either from a
 * PosterRequest or from a main image and title.
 */
import type { PosterRequest } from '../sharedItem'

declare module '../operation' {
  interface Operations {
    'GET wxshare/WxShareController/querySharedPoster': {
      takes: { resourceType?: string; infoId?: string }
      /**
       * These names start with a capital and each may be absent; the prices are text, so parse
       * them before calculating.
       */
      answers: { Picture?: string; Title?: string; Price?: string; OriginalPrice?: string }
    }
    'POST agricultural_material_information/agriculturalMaterialInformation/createPosterImage': { takes: PosterRequest; answers: string }
    'POST imageUnderstanding/imageUnderstanding/createPosterImage': { takes: { mainImage: string; title: string }; answers: string }
  }
}
