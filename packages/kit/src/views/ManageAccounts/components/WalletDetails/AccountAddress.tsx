/*
 * Draws an account's address, or a note that there is none yet, with an optional dot in front.
 */
import { useIntl } from 'react-intl'
import { SizableText, Stack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type AccountAddressProps = {
  address?: string
  /**
   * Only whether it is set matters here: the note about a missing address needs it.
   */
  linkedNetworkId?: string
  /** There could be an address, and there is none yet. */
  isEmptyAddress?: boolean
  /**
   * Wins over everything else, the note included.
   */
  hideAddress?: boolean
  /** Stands behind something else. */
  showSplitter?: boolean
}

/** The address in an account's row. */
export function AccountAddress({
  address,
  linkedNetworkId,
  isEmptyAddress = false,
  hideAddress = false,
  showSplitter = false,
}: AccountAddressProps) {
  const intl = useIntl()
  // Returning here also drops the dot, which would otherwise stand behind the worth with nothing
  // following it. A missing address gets through only when isEmptyAddress is set.
  if (hideAddress || (!address && !isEmptyAddress)) return null
  return (
    <>
      {showSplitter && (
        <Stack
          testID="account-item-value-address-splitter"
          width="$1"
          height="$1"
          mx="$1.5"
          flexShrink={0}
          borderRadius="$full"
          bg="$iconSubdued"
        />
      )}
      <SizableText
        flexShrink={1}
        size="$bodySm"
        color={isEmptyAddress ? '$textCaution' : '$textSubdued'}
        numberOfLines={1}
        userSelect="none"
      >
        {isEmptyAddress && linkedNetworkId
          ? intl.formatMessage({ id: ETranslations.wallet_no_address })
          : address}
      </SizableText>
    </>
  )
}
