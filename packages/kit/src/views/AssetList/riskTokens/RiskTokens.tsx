/*
 * Lists the risky tokens of an account, blocked or not, and lets the user switch each of them.
 * useRiskTokens supplies the rows and the toggle, and a press on a row opens the token. Until the
 * tokens are loaded the body stays blank, so the empty message isn't shown too early.
 */
import { useIntl } from 'react-intl'
import { ListView, Page } from '@components/index'
import { EmptyToken } from '@kit/components/Empty'
import { useOpenToken } from '@kit/hooks/useOpenToken'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { TokenManagerParams } from '@shared/routes'
import { RiskTokenRow } from './RiskTokenRow'
import { useRiskTokens } from './useRiskTokens'

export function RiskTokens(params: TokenManagerParams) {
  const { formatMessage } = useIntl()
  const openToken = useOpenToken(params)
  // toggle takes the state that is wanted, not the present one: a row with isBlocked true passes
  // false.
  const { tokens, toggle } = useRiskTokens()
  const isAllNetworks = networkHelpers.isAllNetwork(params)
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.wallet_risk_tokens })} />
      <Page.Body>
        {tokens && (
          <ListView
            flex={1}
            data={tokens}
            keyExtractor={({ token }) => token.$key}
            estimatedItemSize={60}
            renderItem={({ item: { token, isBlocked } }) => (
              <RiskTokenRow
                token={token}
                isAllNetworks={isAllNetworks}
                isBlocked={isBlocked}
                onPress={() => openToken(token)}
                onToggle={() => toggle(token, !isBlocked)}
              />
            )}
            ListEmptyComponent={<EmptyToken />}
          />
        )}
      </Page.Body>
    </Page>
  )
}
