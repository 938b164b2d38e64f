/*
 * Gives a slot's address type selector a smaller icon trigger without visible text; the label
 * still names it for screen readers.
 */
import { DeriveTypeSelectorTrigger } from './DeriveTypeSelectorTrigger'
import { DeriveTypeSelectorTriggerIconRenderer } from './DeriveTypeSelectorTriggerIconRenderer'

export const DeriveTypeSelectorTriggerForSwap = ({ num }: { num: number }) => (
  <DeriveTypeSelectorTrigger
    num={num}
    renderTrigger={({ label, onPress }) => (
      <DeriveTypeSelectorTriggerIconRenderer label={label} iconProps={{ size: '$4' }} onPress={onPress} />
    )}
  />
)
