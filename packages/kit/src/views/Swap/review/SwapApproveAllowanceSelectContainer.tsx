import { memo } from 'react'
import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, Select, SizableText, Skeleton, Stack, XStack } from '@components/index'
import { useSwapQuoteApproveAllowanceUnLimitAtom } from '@kit/states/jotai/contexts/swap'
import { ESwapApproveAllowanceType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

const { PRECISION, UN_LIMIT } = ESwapApproveAllowanceType

/** Lets the provider have exactly what the swap takes, or whatever it asks for later. */
export const SwapApproveAllowanceSelectContainer = memo(
  ({
    allowanceResult,
    fromTokenSymbol,
    isLoading = false,
    disabled = false,
  }: {
    allowanceResult: NonNullable<SwapQuoteResult['allowanceResult']>
    fromTokenSymbol: string
    isLoading?: boolean
    disabled?: boolean
  }) => {
    const { formatMessage } = useIntl()
    const [isUnlimited, setIsUnlimited] = useSwapQuoteApproveAllowanceUnLimitAtom()
    const title = formatMessage({ id: ETranslations.swap_review_approved_amount })
    const exact = writeTokenAmount({ amount: allowanceResult.amount, symbol: fromTokenSymbol })
    if (isLoading) return <Skeleton width="$20" height="$5" />
    return (
      <Stack ml="auto">
        <Select
          title={title}
          value={isUnlimited ? UN_LIMIT : PRECISION}
          items={[
            { label: exact, value: PRECISION },
            {
              label: formatMessage({ id: ETranslations.swap_page_provider_approve_amount_un_limit }),
              value: UN_LIMIT,
            },
          ]}
          onChange={(choice) => setIsUnlimited(choice === UN_LIMIT)}
          placement="bottom-end"
          disabled={disabled}
          renderTrigger={({ label, onPress }) => (
            <XStack
              role="button"
              aria-label={`${title}: ${label}`}
              alignItems="center"
              gap="$1"
              flexShrink={1}
              borderRadius="$2"
              hitSlop={{ top: 10, bottom: 10 }}
              {...listItemPressStyle}
              onPress={onPress}
              disabled={disabled}
            >
              <SizableText size="$bodyMdMedium" textAlign="right" flexShrink={1}>
                {label}
              </SizableText>
              {!disabled && <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />}
            </XStack>
          )}
        />
      </Stack>
    )
  },
)
SwapApproveAllowanceSelectContainer.displayName = 'SwapApproveAllowanceSelectContainer'
