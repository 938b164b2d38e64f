/*
 * Tells the invited user whose code they came with and what it brings, by filling the shared
 * benefits list with a title, two points and a note.
 */
import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { ReferralBenefitsList } from '../../components'

export function InvitedByFriendContent({ referralCode }: { referralCode: string }) {
  const { formatMessage } = useIntl()
  // The code goes into the title as an element, so that it keeps its own size and colour within
  // the sentence. The formatted title may then be a list of nodes, in which the key identifies
  // this one.
  const code = (
    <SizableText key="code" size="$heading3xl" color="$textInfo">
      {referralCode}
    </SizableText>
  )
  return (
    <YStack px="$5" pb="$5" width="100%" maxWidth={480} alignSelf="center">
      <ReferralBenefitsList
        title={formatMessage({ id: ETranslations.referral_modal_been_invited_title_code }, { ABCDEF: code })}
        subtitle={formatMessage({ id: ETranslations.referral_modal_been_invited_desc })}
        benefits={[
          {
            icon: 'GiftOutline',
            text: formatMessage({ id: ETranslations.referral_modal_been_invited_point1 }),
          },
          {
            icon: 'DollarOutline',
            text: formatMessage({ id: ETranslations.referral_modal_been_invited_point2 }),
          },
        ]}
        bottomNote={formatMessage({ id: ETranslations.referral_intro_p2_note })}
      />
    </YStack>
  )
}
