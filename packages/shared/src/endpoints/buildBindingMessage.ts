/** What a wallet signs to be bound to a referral code: proof that the code was chosen by whoever has its keys. */
export const buildBindingMessage = ({
  address,
  networkId,
  inviteCode,
}: {
  address: string
  networkId: string
  inviteCode: string
}): string =>
  [
    'Bind this wallet to a referral code. This pays nothing and allows no payment.',
    `Code: ${inviteCode}`,
    `Address: ${address}`,
    `Network: ${networkId}`,
  ].join('\n')
