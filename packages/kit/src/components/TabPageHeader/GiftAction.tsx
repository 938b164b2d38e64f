/*
 * Header button that starts sharing the referral rewards through the useReferFriends hook.
 */
import { useIntl } from 'react-intl'
import { HeaderIconButton, type IconButtonProps } from '@components/index'
import { useReferFriends } from '@kit/hooks/useReferFriends'
import { ETranslations } from '@shared/locale/ETranslations'

/** The way to the referral programme. */
export function GiftAction(button: Pick<IconButtonProps, 'size' | 'iconSize'>) {
  // The props' type admits just size and iconSize, so a typed caller can't replace the title or
  // the press handler.
  const { formatMessage } = useIntl()
  const { shareReferRewards } = useReferFriends()
  return (
    <HeaderIconButton
      icon="GiftOutline"
      title={formatMessage({ id: ETranslations.referral_title })}
      testID="gift-action"
      onPress={shareReferRewards}
      {...button}
    />
  )
}
