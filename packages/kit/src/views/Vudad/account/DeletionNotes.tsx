/*
 * Explains, below a heading with the question, what deleting the account means, one row with an
 * icon for each note.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, useWarning, XStack, YStack, type IconName } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useVudadAuthV2 } from '../login/useVudadAuthV2'

/**
 * Shown in this order. The text id is also the React key, so no text may occur twice.
 */
const notes: readonly [icon: IconName, text: ETranslations][] = [
  ['PeopleOutline', ETranslations.vudad_delete_account_login],
  ['CloudOutline', ETranslations.vudad_delete_account_synced],
  ['GiftOutline', ETranslations.vudad_delete_account_rewards],
  ['WalletOutline', ETranslations.vudad_delete_account_stays],
]

/** What a deleted account takes along, and what stays. */
export function DeletionNotes() {
  const { formatMessage } = useIntl()
  // Every note is formatted with the email, whether its message uses it or not. The default keeps
  // the value defined while the user has no displayEmail.
  const { displayEmail: email = '' } = useVudadAuthV2().user
  return (
    <YStack id={useWarning(true)} gap="$5">
      <SizableText role="heading" aria-level={2} size="$headingXl">
        {formatMessage({ id: ETranslations.vudad_delete_account_question })}
      </SizableText>
      {notes.map(([icon, text]) => (
        <XStack key={text} gap="$3">
          <Icon name={icon} size="$6" color="$iconSubdued" flexShrink={0} />
          <SizableText flex={1} overflowWrap="anywhere">
            {formatMessage({ id: text }, { email })}
          </SizableText>
        </XStack>
      ))}
    </YStack>
  )
}
