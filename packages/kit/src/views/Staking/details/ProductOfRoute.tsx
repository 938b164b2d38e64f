/*
 * Turns route parameters into one complete product query and hands it to a render function, or
 * shows an empty state where they name no known product.
 */
import { useMemo, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EarnProductParams, EarnProtocolShareParams } from '@shared/routes'
import { useEarnOwner } from '../../Earn/home/useEarnOwner'
import { readProductParams } from './readProductParams'

type RouteParams = (Omit<EarnProductParams, 'accountId'> & { accountId?: string }) | EarnProtocolShareParams

type ProductOfRouteProps = {
  params: RouteParams
  children: (query: EarnProductParams) => ReactNode
}

/** The product that a page's parameters name, for the account that they name or else the one of home. */
export function ProductOfRoute({ params, children }: ProductOfRouteProps) {
  const { formatMessage } = useIntl()
  const owner = useEarnOwner()
  // readProductParams throws on a name it can't resolve. The catch turns that into a missing
  // product, so rendering goes on to the empty state.
  const { product } = useMemo(() => {
    try {
      return { product: readProductParams(params) }
    } catch {
      return {}
    }
  }, [params])
  if (!product) {
    return (
      <Empty
        flex={1}
        icon="SearchOutline"
        title={formatMessage({ id: ETranslations.earn_unknown_product })}
      />
    )
  }
  // Both ids come from the same source. If the route has an accountId but no indexedAccountId, the
  // latter stays undefined instead of being filled from home, where it could belong to another
  // account.
  const given = 'accountId' in product && product.accountId ? product : undefined
  return children({
    ...product,
    accountId: given?.accountId ?? owner.accountId,
    indexedAccountId: given ? given.indexedAccountId : owner.indexedAccountId,
  })
}
