/*
 * Lists the member's invite codes in a popover, each with a link made from the `inviteUrl`
 * template and its own code. What `useInviteCodeList` returns decides between a failure with
 * retry, a spinner and the rows.
 */
import { useIntl } from 'react-intl'
import {
  Icon,
  ListView,
  SizableText,
  Spinner,
  Stack,
  useClipboard,
  usePopoverContext,
} from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'
import { useInviteCodeList } from '../../hooks/useInviteCodeList'
import { formatInviteUrlForDisplay, generateInviteUrlFromTemplate } from './inviteUrls'

export const REFERRAL_LINK_POPOVER_WIDTH = 380

/** The links of all the member's codes. A press copies one. */
export function ReferralLinkPopoverContent({ inviteUrl }: { inviteUrl: string }) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const { closePopover } = usePopoverContext()
  const { codeListData, isLoading, refetch } = useInviteCodeList()
  // Only a load that has ended without data counts as a failure. The comparison with `false` lets
  // an undefined `isLoading` still lead to the spinner.
  if (!codeListData && isLoading === false) return <EmptyLoadFailure onRetry={refetch} />
  return (
    <Stack pb="$3" gap="$2">
      <SizableText size="$bodyMd" color="$textSubdued" px="$5">
        {formatMessage({ id: ETranslations.referral_codes_desc })}
      </SizableText>
      {codeListData ? (
        <ListView
          scrollEnabled={false}
          data={codeListData.items}
          keyExtractor={({ code }) => code}
          renderItem={({ item: { code, note } }) => {
            const url = generateInviteUrlFromTemplate(inviteUrl, code)
            // Copying waits until the popover has closed, so a close that rejects leaves nothing
            // copied. The full link is copied, though the row shows it without its scheme.
            const copy = async () => {
              await closePopover?.()
              await copyText(url)
            }
            return (
              <ListItem title={note || code} subtitle={formatInviteUrlForDisplay(url)} onPress={copy}>
                <Icon name="Copy3Outline" size="$5" color="$iconSubdued" />
              </ListItem>
            )
          }}
        />
      ) : (
        <Spinner size="large" my="$6" />
      )}
    </Stack>
  )
}
