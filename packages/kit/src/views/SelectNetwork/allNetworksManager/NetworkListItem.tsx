/*
 * Draws one network as a row with a checkbox, both of which call the same `onToggle`. It holds no
 * state: the tick comes from `isEnabled`, so a press shows once the parent passes the new value.
 */
import { Checkbox } from '@components/index'
import type { NetworkHit } from '../networkList/createNetworkSearch'
import { NetworkRow } from '../networkList/NetworkRow'

type NetworkListItemProps = { network: NetworkHit; isEnabled: boolean; onToggle: () => void }

export const NetworkListItem = ({ network, isEnabled, onToggle }: NetworkListItemProps) => (
  <NetworkRow
    network={network}
    testID={`all-networks-manager-item-${network.id}`}
    // The checkbox alone is there for the keyboard and for screen readers.
    role={undefined}
    tabIndex={-1}
    onPress={onToggle}
  >
    <Checkbox alignSelf="center" aria-label={network.name} value={isEnabled} onChange={onToggle} />
  </NetworkRow>
)
