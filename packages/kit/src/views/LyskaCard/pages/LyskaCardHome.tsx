/*
 * Shows the card's picture and a short introduction above three rows: back up a wallet to the
 * card, import one from it, or change its PIN. The page keeps no state of its own; each row hands
 * over to an action from the card hook.
 */
import { useIntl } from 'react-intl'
import { Page, SizableText, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { CardArt } from '@kit/hooks/lyskaCard/CardTapArt'
import { runCardFlow } from '@kit/hooks/lyskaCard/runCardFlow'
import { useLyskaCardActions } from '@kit/hooks/lyskaCard/useLyskaCardActions'
import { ETranslations } from '@shared/locale/ETranslations'

/** What can be done with a backup card. Each way ends in a message of its own. */
export default function LyskaCardHome() {
  const { formatMessage } = useIntl()
  // The three actions are started differently. `backupWallet` is called without arguments, so
  // nothing that a press passes along can reach it as a parameter. `changePIN` is itself handed to
  // `runCardFlow`, which runs it, so it must not be called here.
  const { backupWallet, importWallet, changePIN } = useLyskaCardActions()
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_kelvra_lyska })} />
      <Page.Body pb="$5">
        <YStack alignItems="center" gap="$5" px="$5" pt="$4" pb="$6">
          <CardArt />
          <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" textWrap="balance">
            {formatMessage({ id: ETranslations.lyska_intro })}
          </SizableText>
        </YStack>
        <ListItem
          icon="DownloadOutline"
          title={formatMessage({ id: ETranslations.lyska_back_up })}
          subtitle={formatMessage({ id: ETranslations.lyska_back_up_desc })}
          drillIn
          onPress={() => backupWallet()}
        />
        <ListItem
          icon="WalletOutline"
          title={formatMessage({ id: ETranslations.lyska_import })}
          subtitle={formatMessage({ id: ETranslations.lyska_import_desc })}
          drillIn
          onPress={importWallet}
        />
        <ListItem
          icon="PasswordOutline"
          title={formatMessage({ id: ETranslations.lyska_change_pin })}
          subtitle={formatMessage({ id: ETranslations.lyska_change_pin_desc })}
          drillIn
          onPress={() => runCardFlow(changePIN)}
        />
      </Page.Body>
    </Page>
  )
}
