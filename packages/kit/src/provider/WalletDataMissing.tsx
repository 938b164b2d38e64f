/*
 * Leads on from missing wallets, depending on what the search for their copy finds. If there is a
 * copy, or nobody can tell, going on without it takes a second page that asks first. If there is
 * none, the main button calls onGoOn at once.
 */
import { useState } from 'react'
import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { LostWallets } from './LostWallets'
import { StartFailure } from './StartFailure'

/** The browser has deleted the wallets. Else the app would begin as if there had never been any. */
export function WalletDataMissing({ onGoOn }: { onGoOn: () => void }) {
  const [isDeclining, setIsDeclining] = useState(false)
  // This takes the place of LostWallets, which is unmounted. Going back mounts it again, so the
  // copy is looked for anew.
  if (isDeclining) {
    return (
      <StartFailure
        icon="ErrorOutline"
        title={ETranslations.wallet_copy_delete_title}
        description={ETranslations.wallet_copy_delete_desc}
        button={ETranslations.global_back}
        onPress={() => setIsDeclining(false)}
        secondary={{ button: ETranslations.wallet_copy_delete, onPress: onGoOn }}
      />
    )
  }
  // Used for a copy that was found and for one that can't be read. It only opens the question;
  // onGoOn is left to that page's second button.
  const decline = { button: ETranslations.wallet_copy_decline, onPress: () => setIsDeclining(true) }
  return (
    <LostWallets
      title={ETranslations.wallet_missing_title}
      secondary={decline}
      // Going on deletes the copy, which may be readable the next time.
      unreadable={
        <StartFailure
          icon="ErrorOutline"
          title={ETranslations.wallet_missing_title}
          description={ETranslations.wallet_data_failed_desc}
          button={ETranslations.global_retry}
          onPress={() => platform.appRestart.restart()}
          secondary={decline}
        />
      }
    >
      <StartFailure
        icon="WalletOutline"
        title={ETranslations.wallet_missing_title}
        description={ETranslations.wallet_missing_desc}
        button={ETranslations.onboarding_create_or_import_title}
        onPress={onGoOn}
      />
    </LostWallets>
  )
}
