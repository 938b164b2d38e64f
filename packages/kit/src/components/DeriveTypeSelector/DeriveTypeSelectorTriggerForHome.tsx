/*
 * Gives a slot's address type selector an icon trigger that also writes out the label where the
 * screen is wide enough.
 */
import { DeriveTypeSelectorTrigger } from './DeriveTypeSelectorTrigger'
import { DeriveTypeSelectorTriggerIconRenderer } from './DeriveTypeSelectorTriggerIconRenderer'

export const DeriveTypeSelectorTriggerForHome = ({ num }: { num: number }) => (
  <DeriveTypeSelectorTrigger
    num={num}
    renderTrigger={({ label, onPress }) => (
      <DeriveTypeSelectorTriggerIconRenderer label={label} autoShowLabel onPress={onPress} />
    )}
  />
)
