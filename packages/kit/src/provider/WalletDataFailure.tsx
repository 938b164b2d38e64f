import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { StartFailure } from './StartFailure'

/** What is stored can't be read. Nothing is taken for empty: the app starts again. */
export const WalletDataFailure = () => (
  <StartFailure
    icon="ErrorOutline"
    title={ETranslations.wallet_data_failed_title}
    description={ETranslations.wallet_data_failed_desc}
    button={ETranslations.global_retry}
    onPress={platform.appRestart.restart}
  />
)
