export interface FilterChoice {
  itemText: string
  itemValue: string
}

/**
 * The choices of the filter, by their place in the server's answer: 1 industries, 2 job types, 3 transport, 4 settlement,
 * 5 machine types, 6 crop stages and 7 crops of machines, 9 crops, 10 crop stages and 11 effects of supplies.
 */
export type WorkClass = Partial<Record<'1' | '2' | '3' | '4' | '5' | '6' | '7' | '9' | '10' | '11', FilterChoice[]>>
