/*
 * Lists the v4 wallets and accounts by section, so that each can be opened and backed up before
 * the migration. The sections are loaded once on mount, and the list shows a loading state, an
 * error with a retry, or the rows. A press on an imported account opens the private key page, and
 * a press on an HD wallet opens the recovery phrase page after the owner is confirmed. The footer
 * button opens a dialog whose content leads on to the migration itself.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, Page, SizableText, useInPageDialog } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Section } from '@kit/components/Section/Section'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useKeepSecret } from '@kit/hooks/useKeepSecret'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'
import type { V4BackupItem, V4BackupSection } from '@shared/types/v4Migration'
import { BackupedMarkLabel } from '../components/BackupedMarkLabel'
import { ConfirmMigrationContent } from '../components/ConfirmMigrationContent'
import { V4MigrationLogCopyHeaderRight } from '../components/V4MigrationLogCopy'
import { V4MigrationModalPage } from '../components/V4MigrationModalPage'
import { confirmOwner } from '../hooks/confirmOwner'
import { useCloseWithoutRun } from '../hooks/useCloseWithoutRun'

const { servicePassword, serviceV4Migration } = backgroundApiProxy

/**
 * Keyed by the type of a section. A new section type needs an entry here, or its heading has no
 * message id.
 */
const sectionTitles = {
  hd: ETranslations.v4_migration_phrases,
  imported: ETranslations.v4_migration_keys,
}

/**
 * Returns a failure as a value instead of throwing. That leaves undefined to mean "no answer yet",
 * so the page can tell loading from failed without a second state.
 */
async function loadSections(): Promise<{ sections: V4BackupSection[] } | { error: unknown }> {
  try {
    return { sections: await serviceV4Migration.buildV4WalletsForBackupSectionData() }
  } catch (error) {
    return { error }
  }
}

/**
 * Imported items carry an address, which gives them a shortened subtitle and an account avatar.
 * Other items have no subtitle and use the wallet's own avatar info.
 */
const BackupRow = ({ item, onPress }: { item: V4BackupItem; onPress: () => unknown }) => (
  <ListItem
    role="button"
    title={item.name}
    subtitle={item.type === 'imported' ? accountHelpers.shortenAddress({ address: item.address }) : undefined}
    renderAvatar={
      item.type === 'imported' ? (
        <AccountAvatar address={item.address} />
      ) : (
        <WalletAvatar wallet={{ avatarInfo: item.avatar }} />
      )
    }
    drillIn
    onPress={onPress}
  >
    <BackupedMarkLabel backupId={item.backupId} />
  </ListItem>
)

/** What the user should write down before the wallets are moved. */
export function V4MigrationPreview() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<OnboardingPagesParamList>()
  const keepSecret = useKeepSecret({ isShown: true })
  const dialog = useInPageDialog()
  useCloseWithoutRun()
  // The old answer is dropped on a rerun. After a failed load, pressing retry therefore brings
  // back the loading view instead of leaving the error on screen.
  const { result: answer, run } = usePromiseResult(loadSections, [], { undefinedResultIfReRun: true })

  const open = (item: V4BackupItem) => {
    // Nothing secret is read here. The key page gets only the id, name and address, and asks for
    // the owner itself when the key is to be shown.
    if (item.type === 'imported') {
      const { accountId, name, address } = item
      navigation.push(EOnboardingPages.V4MigrationPrivateKey, { accountId, name, address })
      return undefined
    }
    return tryWithToast(async () => {
      // Has to come before the reveal: if the confirmation rejects, the mnemonic is never
      // requested and no page is pushed.
      await confirmOwner()
      const { mnemonic } = await serviceV4Migration.revealV4HdMnemonic({ hdWalletId: item.hdWalletId })
      // The phrase is encoded first and then exchanged for a handle, so the route params hold the
      // handle and not the words.
      const mnemonicHandle = keepSecret(await servicePassword.encodeSensitiveText({ text: mnemonic }))
      navigation.push(EOnboardingPages.RecoveryPhrase, { walletId: item.hdWalletId, mnemonicHandle })
    })
  }
  // Does not navigate by itself. The dialog content gets this page's navigation and pushes the
  // process page once its countdown is over and the user confirms.
  const confirm = () =>
    dialog.show({
      icon: 'ErrorOutline',
      tone: 'warning',
      title: formatMessage({ id: ETranslations.v4_migration_backup_check }),
      renderContent: <ConfirmMigrationContent navigation={navigation} />,
    })

  const renderList = () => {
    // Undefined covers the first load and each rerun, while an empty list of sections is an answer
    // and simply renders no rows.
    if (!answer) return <PageLoading isLoading onRetry={run} />
    if ('error' in answer) {
      return (
        <Empty
          icon="ErrorOutline"
          title={formatMessage({ id: ETranslations.v4_migration_load_failed })}
          description={getErrorText(answer.error)}
          buttonProps={{ children: formatMessage({ id: ETranslations.global_retry }), onPress: () => run() }}
        />
      )
    }
    return answer.sections.map(({ type, data }) => (
      <Section key={type} title={formatMessage({ id: sectionTitles[type] })} titleProps={{ px: '$5' }}>
        {data.map((item) => (
          <BackupRow key={item.backupId} item={item} onPress={() => open(item)} />
        ))}
      </Section>
    ))
  }
  return (
    <V4MigrationModalPage>
      <Page.Header
        title={formatMessage({ id: ETranslations.v4_migration_backup_title })}
        headerRight={V4MigrationLogCopyHeaderRight}
      />
      <Page.Body pb="$5">
        <SizableText size="$bodyLg" color="$textSubdued" px="$5" pt="$2">
          {formatMessage({ id: ETranslations.v4_migration_backup_desc })}
        </SizableText>
        {renderList()}
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_continue })}
        confirmButtonProps={{ disabled: !answer || 'error' in answer }}
        onConfirm={confirm}
      />
    </V4MigrationModalPage>
  )
}

export default V4MigrationPreview
