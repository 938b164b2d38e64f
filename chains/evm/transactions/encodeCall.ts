import { AbiCoder, concat } from 'ethers'

/** The data of a contract call. */
export const encodeCall = ({
  selector,
  types,
  values,
}: {
  selector: string
  types: string[]
  values: (string | bigint)[]
}): string => concat([selector, AbiCoder.defaultAbiCoder().encode(types, values)])
