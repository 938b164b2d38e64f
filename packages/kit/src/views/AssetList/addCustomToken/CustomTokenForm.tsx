/*
 * Lays out the parts of the custom token form from what useCustomToken returns and keeps no state
 * itself. It has two separate retries: one repeats the token lookup, the other the question of
 * what activation costs.
 */
import { Form } from '@components/index'
import { ActivationNote } from './ActivationNote'
import { NetworkField } from './NetworkField'
import { TokenFields } from './TokenFields'
import type { useCustomToken } from './useCustomToken'

type CustomTokenFormProps = ReturnType<typeof useCustomToken> & {
  /** Somebody else asks for this very token. */
  isAddressLocked?: boolean
}

export const CustomTokenForm = ({ isAddressLocked, ...token }: CustomTokenFormProps) => (
  <>
    <Form form={token.form}>
      <NetworkField networkIds={token.networkIds} isHidden={token.isNetworkHidden} />
      <TokenFields
        networkId={token.selectedNetworkId}
        lookup={token.lookup}
        onRetry={token.retry}
        isAddressLocked={isAddressLocked}
      />
    </Form>
    <ActivationNote activation={token.activation} onRetry={token.retryActivation} />
  </>
)
