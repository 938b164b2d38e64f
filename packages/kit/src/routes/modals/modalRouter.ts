import type { RootModalNavigatorConfig } from '@components/index'
import { EModalRoutes } from '@shared/routes'
import { AccountManagerStacks } from './AccountManagerStacks'
import { AssetSelectorRouter } from './AssetSelectorRouter'
import { ChainSelectorRouter } from './ChainSelectorRouter'
import { ManualBackupRouter } from './ManualBackupRouter'
import { ModalMainStack } from './ModalMainStack'
import { ModalReceiveStack } from './ModalReceiveStack'
import { ModalSendStack } from './ModalSendStack'
import { ModalSettingStack } from './ModalSettingStack'
import { ModalSignatureConfirmStack } from './ModalSignatureConfirmStack'
import { WalletAddressModalRouter } from './WalletAddressModalRouter'

export const modalRouter: readonly RootModalNavigatorConfig<EModalRoutes>[] = [
  { name: EModalRoutes.MainModal, children: ModalMainStack },
  { name: EModalRoutes.SettingModal, children: ModalSettingStack },
  { name: EModalRoutes.AccountManagerStacks, children: AccountManagerStacks },
  { name: EModalRoutes.AssetSelectorModal, children: AssetSelectorRouter },
  { name: EModalRoutes.ChainSelectorModal, children: ChainSelectorRouter },
  { name: EModalRoutes.SendModal, children: ModalSendStack },
  { name: EModalRoutes.ReceiveModal, children: ModalReceiveStack },
  { name: EModalRoutes.ManualBackupModal, children: ManualBackupRouter },
  { name: EModalRoutes.WalletAddress, children: WalletAddressModalRouter },
  { name: EModalRoutes.SignatureConfirmModal, children: ModalSignatureConfirmStack },
]
