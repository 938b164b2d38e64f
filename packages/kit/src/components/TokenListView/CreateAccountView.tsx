/*
 * Compares one row with the shared state of address creation and draws a text with a spinner only
 * on the row that state names.
 */
import { memo } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, Spinner, XStack } from '@components/index'
import { useCreateAccountStateAtom } from '@kit/states/jotai/contexts/tokenList'
import { ETranslations } from '@shared/locale/ETranslations'

/** Shows on a token's row while an address is being made for it. */
export const CreateAccountView = memo(({ $key, networkId }: { $key: string; networkId?: string }) => {
  const [{ isCreating, token }] = useCreateAccountStateAtom()
  const { formatMessage } = useIntl()
  // Key and network must both match. The key check also catches a state without a token, so the
  // network can be read after it.
  if (!isCreating || token?.$key !== $key || token.networkId !== networkId) return null
  return (
    <XStack alignItems="center" gap="$2">
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.global_creating_address })}
      </SizableText>
      <Spinner />
    </XStack>
  )
})
CreateAccountView.displayName = 'CreateAccountView'
