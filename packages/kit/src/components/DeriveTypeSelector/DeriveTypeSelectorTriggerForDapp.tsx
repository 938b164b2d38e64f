/*
 * Draws a slot's address type selector as an icon button that carries the label as its title, with
 * the panel below it, aligned to its end.
 */
import { IconButton } from '@components/index'
import { DeriveTypeSelectorTrigger } from './DeriveTypeSelectorTrigger'

type DeriveTypeSelectorTriggerForDappProps = { num: number; focusedWalletId?: string }

export const DeriveTypeSelectorTriggerForDapp = (props: DeriveTypeSelectorTriggerForDappProps) => (
  <DeriveTypeSelectorTrigger
    {...props}
    placement="bottom-end"
    renderTrigger={({ label, onPress }) => (
      <IconButton icon="BranchesOutline" title={label} variant="tertiary" onPress={onPress} />
    )}
  />
)
