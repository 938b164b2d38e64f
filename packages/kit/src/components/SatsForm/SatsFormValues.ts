import { ELightningUnit } from '@shared/enums/lightningUnit'

/** An amount over Lightning, and a text that goes with it. */
export type SatsFormValues = {
  /** As it was typed, in the unit. */
  amount: string
  unit: ELightningUnit
  text: string
}

export const emptySatsForm: SatsFormValues = { amount: '', unit: ELightningUnit.SATS, text: '' }
