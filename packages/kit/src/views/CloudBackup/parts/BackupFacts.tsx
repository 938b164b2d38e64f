import { useIntl } from 'react-intl'
import { DescriptionList } from '@components/index'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'

type BackupFactsProps = {
  /** Missing where the backup is invalid. */
  time?: number
  walletCount: number
  accountCount: number
  contactCount?: number
  bookmarkCount?: number
  appVersion?: string
}

/** What can be told of a backup without its password. */
export function BackupFacts(backup: BackupFactsProps) {
  const { formatMessage } = useIntl()
  const { walletCount, accountCount, contactCount, bookmarkCount } = backup
  const count = (value: number | undefined) => value !== undefined && groupDigits(String(value))
  const facts = [
    [ETranslations.history_date, backup.time ? formatDate(backup.time, { hideSeconds: true }) : undefined],
    [ETranslations.vudad_import_wallets, count(walletCount)],
    [ETranslations.global_accounts, count(accountCount)],
    [ETranslations.address_book_title, count(contactCount)],
    [ETranslations.explore_bookmarks, count(bookmarkCount)],
    [ETranslations.settings_version, backup.appVersion],
  ] as const
  return (
    <DescriptionList>
      {facts.map(
        ([id, value]) =>
          value && (
            <DescriptionList.Item key={id}>
              <DescriptionList.Item.Key size="$bodyLg">{formatMessage({ id })}</DescriptionList.Item.Key>
              <DescriptionList.Item.Value textProps={{ size: '$bodyLgMedium' }}>
                {value}
              </DescriptionList.Item.Value>
            </DescriptionList.Item>
          ),
      )}
    </DescriptionList>
  )
}
