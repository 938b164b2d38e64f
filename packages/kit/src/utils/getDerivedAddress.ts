import type { WalletAccount } from '@shared/types/walletAccountsByDeriveType'

/** Some chains keep no address with the account, since it has one for each network. */
export const getDerivedAddress = ({
  displayAddress,
  addressDetail,
  address,
}: Pick<WalletAccount['account'], 'displayAddress' | 'addressDetail' | 'address'>): string =>
  displayAddress || addressDetail?.displayAddress || address
