/*
 * Shows the history of swaps and of limit orders in one modal, with a control to switch between
 * them. The route says which store to use and which list comes first; after that the choice lives
 * in local state. Both lists get the same store name and sit within the same account and store
 * providers.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Page, SegmentControl, Stack } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { SwapProviderMirror } from '@kit/states/jotai/contexts/swap'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalSwapRoutes, ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { SwapHistoryList } from '../history/SwapHistoryList'
import { LimitOrderList } from '../limit/LimitOrderList'
import { SwapAccounts } from './SwapAccounts'

const { SWAP, LIMIT } = EProtocolOfExchange

export default function SwapHistoryListModalWithProvider() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<ModalSwapParamList, EModalSwapRoutes.SwapHistoryList>()
  const { storeName, type } = params
  // The route's type counts for the first render only. Anything but LIMIT, a missing type
  // included, opens the swaps.
  const [shown, setShown] = useState(type === LIMIT ? LIMIT : SWAP)
  // The two lists are different components, so switching unmounts one and mounts the other, and
  // local state in the hidden list is lost.
  const List = shown === LIMIT ? LimitOrderList : SwapHistoryList
  return (
    <SwapAccounts>
      <SwapProviderMirror storeName={storeName}>
        <Page>
          <Page.Header title={formatMessage({ id: ETranslations.global_history })} />
          <Stack px="$5" pb="$2">
            <SegmentControl
              value={shown}
              onChange={setShown}
              options={[
                { value: SWAP, label: formatMessage({ id: ETranslations.swap_page_swap }) },
                { value: LIMIT, label: formatMessage({ id: ETranslations.swap_page_limit }) },
              ]}
            />
          </Stack>
          <Page.Body>
            <List storeName={storeName} />
          </Page.Body>
        </Page>
      </SwapProviderMirror>
    </SwapAccounts>
  )
}
