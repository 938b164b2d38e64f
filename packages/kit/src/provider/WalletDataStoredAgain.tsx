import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { StartFailure } from './StartFailure'

/** Somebody has erased the app's data while it was open. It starts anew, since it may still show what is gone. */
export const WalletDataStoredAgain = () => (
  <StartFailure
    icon="WalletOutline"
    title={ETranslations.wallet_stored_again_title}
    description={ETranslations.wallet_stored_again_desc}
    button={ETranslations.global_continue}
    onPress={platform.appRestart.restart}
  />
)
