/*
 * Draws the fields for a token's address, symbol and decimals, led by the state of the lookup. The
 * address is typed, or only displayed when it is locked, and a note below it explains a lookup
 * that found nothing or failed. Symbol and decimals are read from the found token, except that a
 * token without a symbol gets an input for one.
 */
import { useIntl } from 'react-intl'
import { Button, Form, Input, Label, SizableText, Spinner, XStack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { ETranslations } from '@shared/locale/ETranslations'
import { nameToken } from '@shared/tokens/nameToken'
import type { TokenLookup } from './useAddToken'
import type { AddTokenValues } from './useAddTokenForm'

type AddressNoteProps = { lookup: TokenLookup; onRetry: () => unknown }

/** Why the address leads to no token. */
function AddressNote({ lookup, onRetry }: AddressNoteProps) {
  const { formatMessage } = useIntl()
  // This is a definite answer, so it comes without a retry, unlike the failed lookup below.
  if (lookup.status === 'missing') {
    return (
      <SizableText size="$bodyMd" color="$textCritical" mt="$1.5">
        {formatMessage({ id: ETranslations.manage_token_no_token })}
      </SizableText>
    )
  }
  if (lookup.status !== 'failed') return null
  return (
    <XStack alignItems="center" gap="$3" mt="$1.5">
      <SizableText flex={1} size="$bodyMd" color="$textCritical">
        {formatMessage({ id: ETranslations.global_network_error_help_text })}
      </SizableText>
      <Button size="small" onPress={onRetry}>
        {formatMessage({ id: ETranslations.global_retry })}
      </Button>
    </XStack>
  )
}

/** What only the contract can say. */
function KnownField({ labelId, value = '' }: { labelId: ETranslations; value?: string | number }) {
  const { formatMessage } = useIntl()
  const label = formatMessage({ id: labelId })
  // Kept out of the form, since the value comes from the lookup and is not the user's to change.
  // The default replaces only undefined: 0 decimals show as "0", while the field stays empty until
  // a token is found.
  return (
    <YStack>
      <Label mb="$1.5">{label}</Label>
      <Input readonly aria-label={label} value={String(value)} />
    </YStack>
  )
}

/** Whole, to be compared: a site has named it. */
const LockedAddress = ({ value = '', networkId }: { value?: string; networkId: string }) => (
  <YStack px="$3" py="$3" borderWidth={1} borderColor="$borderSubdued" borderRadius="$3">
    <Address address={value} networkId={networkId} />
  </YStack>
)

type TokenFieldsProps = AddressNoteProps & { networkId: string; isAddressLocked?: boolean }

/**
 * Under isAddressLocked the address is still the form's contractAddress field, so the lookup works
 * the same; only the input is exchanged for plain display.
 */
export function TokenFields({ networkId, lookup, onRetry, isAddressLocked = false }: TokenFieldsProps) {
  const { formatMessage } = useIntl()
  // Until the settings are there, the label is that of a contract address.
  const { hasAssetIds } = useVaultSettings({ networkId }) ?? {}
  const addressLabel = hasAssetIds
    ? ETranslations.manage_token_asset_id
    : ETranslations.global_contract_address
  const found = lookup.status === 'found' ? lookup.token : undefined
  // A symbol of nothing but spaces counts as none. The user's own then goes into the form's symbol
  // field, which useCustomToken takes when the contract's is blank.
  const isNameless = found !== undefined && !found.symbol.trim()
  return (
    <>
      <Form.Field<AddTokenValues>
        name="contractAddress"
        label={formatMessage({ id: addressLabel })}
        labelAddon={lookup.status === 'searching' && <Spinner />}
        description={<AddressNote lookup={lookup} onRetry={onRetry} />}
      >
        {isAddressLocked ? (
          <LockedAddress networkId={networkId} />
        ) : (
          <Input
            allowPaste
            allowClear
            autoCapitalize="none"
            autoCorrect={false}
            spellCheck={false}
            error={lookup.status === 'missing'}
          />
        )}
      </Form.Field>
      {isNameless ? (
        <Form.Field<AddTokenValues>
          name="symbol"
          label={formatMessage({ id: ETranslations.manage_token_symbol })}
          description={formatMessage({ id: ETranslations.manage_token_symbol_desc })}
        >
          <Input autoCapitalize="none" autoCorrect={false} />
        </Form.Field>
      ) : (
        <KnownField labelId={ETranslations.manage_token_symbol} value={found && nameToken(found)} />
      )}
      <KnownField labelId={ETranslations.manage_token_decimals} value={found?.decimals} />
    </>
  )
}
