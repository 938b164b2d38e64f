import { id, zeroPadValue } from 'ethers'

/** Tokens and single NFTs share this event. */
const transfer = id('Transfer(address,address,uint256)')
const approval = id('Approval(address,address,uint256)')
const wraps = [id('Deposit(address,uint256)'), id('Withdrawal(address,uint256)')]
const multiTransfers = [
  id('TransferSingle(address,address,address,uint256,uint256)'),
  id('TransferBatch(address,address,address,uint256[],uint256[])'),
]

type Topics = (string | string[] | null)[]

/** The filters that together find all logs in which the address gives or gets something. */
export const topicsOfAddress = (address: string): Topics[] => {
  const party = zeroPadValue(address, 32)
  return [
    [[transfer, approval, ...wraps], party],
    [[transfer, ...multiTransfers], null, party],
    [multiTransfers, null, null, party],
  ]
}

/** The filter that finds to whom an address may have given leave to move its tokens. */
export const topicsOfApprovals = (owner: string): Topics => [approval, zeroPadValue(owner, 32)]

/** The filters that find the tokens an address may hold: it has got some at least once. */
export const topicsOfReceivedTokens = (address: string): Topics[] => {
  const party = zeroPadValue(address, 32)
  return [
    [transfer, null, party],
    [wraps, party],
  ]
}

/** The filters that find the NFTs an address may hold, and tokens beside them. */
export const topicsOfReceivedNfts = (address: string): Topics[] => {
  const party = zeroPadValue(address, 32)
  return [
    [transfer, null, party],
    [multiTransfers, null, null, party],
  ]
}
