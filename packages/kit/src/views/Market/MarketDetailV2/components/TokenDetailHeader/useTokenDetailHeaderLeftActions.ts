import { useMemo } from 'react'
import { useClipboard } from '@components/index'
import { openTokenDetailsUrl } from '@kit/utils/openExplorer'
import { openUrlExternal } from '@shared/links/openUrl'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ECopyFrom, EVisitTarget } from '@shared/logger/scopes/dexEnums'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import { buildXSearchUrl } from './buildXSearchUrl'

type ActionsFor = { tokenDetail: MarketTokenDetail | undefined; networkId: string }

export function useTokenDetailHeaderLeftActions({ tokenDetail, networkId }: ActionsFor) {
  const { copyText } = useClipboard()
  const { address = '', symbol = '', extraData } = tokenDetail ?? {}
  const { website, twitter } = extraData ?? {}
  return useMemo(() => {
    const { actions } = defaultLogger.dex
    const visit = (url: string | undefined, visitTarget: EVisitTarget) => {
      if (!url) return
      openUrlExternal(url)
      actions.dexVisitSite({ visitTarget })
    }
    return {
      handleCopyAddress: () => {
        if (!address) return
        void copyText(address)
        actions.dexCopyCA({ copyFrom: ECopyFrom.Detail, copiedContent: address })
      },
      handleOpenContractAddress: () => {
        if (!address || !networkId) return
        openTokenDetailsUrl({ networkId, tokenAddress: address, openInExternal: true }).catch(() => undefined)
      },
      handleOpenWebsite: () => visit(website, EVisitTarget.OfficialWebsite),
      handleOpenTwitter: () => visit(twitter, EVisitTarget.X),
      handleOpenXSearch: () => visit(address && buildXSearchUrl({ symbol, address }), EVisitTarget.SearchOnX),
    }
  }, [address, symbol, website, twitter, networkId, copyText])
}
