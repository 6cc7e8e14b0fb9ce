import type { MachineFilter } from '@/api/merchantMachinery'

/** The filter that narrows nothing. */
export const everyMachine = (): MachineFilter => ({
  machineryName: '', recommend: '', onState: '', affiliatedCompany: '', applicableStage: '', applicationEnvironment: '', machineSort: '',
})
