import { ETranslations } from '@shared/locale/ETranslations'
import { StartFailure } from './StartFailure'

/** The browser has deleted the wallets, but not the rest. Else the app would begin as if there had never been any. */
export const WalletDataMissing = ({ onGoOn }: { onGoOn: () => void }) => (
  <StartFailure
    icon="WalletOutline"
    title={ETranslations.wallet_missing_title}
    description={ETranslations.wallet_missing_desc}
    button={ETranslations.onboarding_create_or_import_title}
    onPress={onGoOn}
  />
)
