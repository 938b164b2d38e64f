import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { emptyHeight } from './emptyHeight'

type EmptyNFTProps = {
  /** Of which networks nobody tells: there may be some. */
  untold?: string
}

export function EmptyNFT({ untold }: EmptyNFTProps) {
  const { formatMessage } = useIntl()
  return (
    <Empty
      minHeight={emptyHeight}
      testID="Wallet-No-NFT-Empty"
      icon="AiImagesOutline"
      title={formatMessage({ id: untold ? ETranslations.global_no_data : ETranslations.nft_no_nfts })}
      description={untold ?? formatMessage({ id: ETranslations.nft_no_nfts_found })}
    />
  )
}
