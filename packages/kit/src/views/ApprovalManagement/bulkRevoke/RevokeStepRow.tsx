/*
 * Draws one row of a run: the token, its name above a line about the spender, and the status in
 * words and as a mark. Token details come from the approval list's token map and the spender's
 * name from a hook, and addresses fill in where either has nothing.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { buildTokenMapKey } from '@kit/components/ApprovalListView/approvalKeys'
import { useContractName } from '@kit/components/ApprovalListView/useContractName'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { useTokenMapAtom } from '@kit/states/jotai/contexts/approvalList'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { nameToken } from '@shared/tokens/nameToken'
import type { RevokeStep } from './createRevokeRun'
import type { Revocation } from './readRevocation'
import { RevokeStatusIcon } from './RevokeStatusIcon'
import { getRevokeStatusLabel } from './revokeTexts'

type RevokeStepRowProps = { revocation: Revocation; step: RevokeStep; showNetwork: boolean }

/** One revocation of a run, and what has become of it. */
export function RevokeStepRow({ revocation, step: { status, reason }, showNetwork }: RevokeStepRowProps) {
  const { networkId, tokenAddress, spender } = revocation
  const intl = useIntl()
  const [{ tokenMap }] = useTokenMapAtom()
  // It is the spender that is named here, not the token. A reason for the outcome takes precedence
  // in the subtitle, then this name, then the shortened address.
  const contractName = useContractName({ networkId, contractAddress: spender })
  // A token without an entry in the map yields the empty object, so info is undefined instead of
  // the destructuring throwing.
  const { info } = tokenMap[buildTokenMapKey({ networkId, tokenAddress })] ?? {}
  // Without info, or with an empty name, the title falls back to the shortened token address.
  const symbol = info && nameToken(info)
  return (
    <ListItem
      renderAvatar={
        <Token
          tokenImageUri={info?.logoURI}
          symbol={symbol}
          tokenAddress={tokenAddress}
          networkId={networkId}
          showNetworkIcon={showNetwork}
        />
      }
      title={symbol || accountHelpers.shortenAddress({ address: tokenAddress })}
      subtitle={reason ?? contractName ?? <Address isShort address={spender} networkId={networkId} />}
      subtitleProps={reason ? { color: '$textCaution' } : { numberOfLines: 1 }}
    >
      <XStack alignItems="center" gap="$2" flexShrink={0}>
        <SizableText size="$bodyMd" color="$textSubdued">
          {getRevokeStatusLabel({ intl, status })}
        </SizableText>
        <RevokeStatusIcon status={status} />
      </XStack>
    </ListItem>
  )
}
