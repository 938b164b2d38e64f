/*
 * Draws one network as a row with a checkbox, where the row and the checkbox call the same
 * onToggle; the component keeps no state, so the parent must change isEnabled.
 */
import { Checkbox } from '@components/index'
import type { NetworkHit } from '../networkList/createNetworkSearch'
import { NetworkRow } from '../networkList/NetworkRow'

type NetworkListItemProps = { network: NetworkHit; isEnabled: boolean; onToggle: () => void }

export const NetworkListItem = ({ network, isEnabled, onToggle }: NetworkListItemProps) => (
  <NetworkRow
    network={network}
    testID={`all-networks-manager-item-${network.id}`}
    role={undefined}
    onPress={onToggle}
  >
    <Checkbox alignSelf="center" aria-label={network.name} value={isEnabled} onChange={onToggle} />
  </NetworkRow>
)
