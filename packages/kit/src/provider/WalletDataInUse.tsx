import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ETranslations } from '@shared/locale/ETranslations'
import { StartFailure } from './StartFailure'

/** Another tab has the wallets. */
export const WalletDataInUse = () => (
  <StartFailure
    icon="WalletOutline"
    title={ETranslations.wallet_in_use_title}
    description={ETranslations.wallet_in_use_desc}
    button={ETranslations.wallet_in_use_button}
    onPress={() => backgroundApiProxy.serviceApp.takeWalletDataOver()}
  />
)
