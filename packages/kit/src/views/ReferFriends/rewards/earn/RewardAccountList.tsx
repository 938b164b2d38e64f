/*
 * Shows earn rewards by account, with a card for each product that names its token, provider and
 * network. Accounts become sections with their address as key, so an address may occur just once
 * in accounts. Reading on is left to the caller through loadMore.
 */
import { SizableText } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { useNetwork } from '@kit/hooks/useNetwork'
import type { EarnRewardRecords } from '@shared/types/referral'
import { AccountRecords } from './AccountRecords'
import { EARN_VAULT_KEY_SEPARATOR } from './EARN_VAULT_KEY_SEPARATOR'
import { RewardCard } from './RewardCard'

type Account = EarnRewardRecords['items'][number]
type EarnRecord = Account['items'][number]

/**
 * Takes out what makes up the title and the network line; the rest of the record travels on to
 * RewardCard.
 */
function ProductCard({ record: { networkId, provider, symbol, ...reward } }: { record: EarnRecord }) {
  // The network line has no name for as long as the network isn't known.
  const network = useNetwork({ networkId })
  return (
    <RewardCard title={`${symbol} · ${provider}`} {...reward}>
      <SizableText size="$bodyMd" color="$textSubdued">
        {network?.name}
      </SizableText>
    </RewardCard>
  )
}

/**
 * A missing vault leaves an empty last part: n1, P and S give "n1|P|S|". The vault keeps two
 * products apart that agree in the other three.
 */
const keyOf = ({ networkId, provider, symbol, vault = '' }: EarnRecord) =>
  [networkId, provider, symbol, vault].join(EARN_VAULT_KEY_SEPARATOR)

const renderRecord = (record: EarnRecord) => <ProductCard key={keyOf(record)} record={record} />

type RewardAccountListProps = {
  accounts: readonly Account[]
  /** Reads what follows them. */
  loadMore?: () => void
  /**
   * Has an effect only together with loadMore, as the footer offers a retry.
   */
  hasMoreFailed?: boolean
}

/** What friends' accounts have brought by lending and staking. */
export const RewardAccountList = ({ accounts, loadMore, hasMoreFailed }: RewardAccountListProps) => (
  <AccountRecords
    sections={accounts.map((account) => ({ ...account, key: account.accountAddress }))}
    renderRecord={renderRecord}
    onEndReached={loadMore}
    ListFooterComponent={hasMoreFailed && loadMore ? <EmptyLoadFailure onRetry={loadMore} /> : undefined}
  />
)
