export { ConnectedAccountFollower } from './ConnectedAccountFollower'
export { DAppAccountListItem, type DAppAccountListItemProps } from './DAppAccountListItem'
export {
  DAppAccountListStandAloneItem,
  DAppAccountListStandAloneItemForHomeScene,
} from './DAppAccountListStandAloneItem'
export { buildConnectionAccountInfo, type HandleAccountChanged, type SlotAccount } from './slotAccount'
export { useHandleDiscoveryAccountChanged } from './useHandleDiscoveryAccountChanged'
export { useIsSlotSettled } from './useIsSlotSettled'
export { useShouldUpdateConnectedAccount } from './useShouldUpdateConnectedAccount'
export { WalletConnectAccountTriggerList, type SessionAccountInfo } from './WalletConnectAccountTriggerList'
