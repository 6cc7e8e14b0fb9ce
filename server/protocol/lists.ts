/* Fields that several operations share. */

/** What the lists of machines, supplies, farm works and workers can be narrowed by. */
export const listFilter = `searchValue type ids mapLatitude mapLongitude mapLatitudePerson mapLongitudePerson priceRangeDown priceRangeOn distance
  industryRequired industryProfession machineType applicableObjects applicableStage applicableStageMaterial applicableObjectsMaterial
  role agriculturalMaterialType provideTransportation settlementMethod`

// The records that cards show, on the home page, in searches, and among favourites and footprints
export const workerCard = `createBy lookFarmPeopleId avatar realName receiveOrderPrice sex ageRange receiveOrderRequirement industryName number
  workAddress pageView`
export const workCard = `farmWorkId workId anew workTitle workDetails workQuotation lowestPrice workloadUnit industryRequired chineseAddress
  createTime releaseTime avatar contactName`
export const machineCard = `machineryId id hostPicture affiliatedCompany machineryName rentalRequirementName machineTypeName cropName
  rentalUnitPrice serviceValue taskNumber chineseAddress pageView`
export const supplyCard = `materialId agriculturalMaterialsPhoto labelName agriculturalMaterialName serviceValue agriculturalMaterialPrice itemText
  originalPrice yearEmployment businessLicenseName pageView`
