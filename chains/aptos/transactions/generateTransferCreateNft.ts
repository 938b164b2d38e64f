import { ENTRY_FUNCTION_PAYLOAD } from './encodedTx'
import type { AptosPayload } from './encodedTx'
import { CREATE_COLLECTION_FUNC, CREATE_TOKEN_FUNC } from './functions'

/** As many as a site can count. */
const defaultMaximum = BigInt(Number.MAX_SAFE_INTEGER)

type Described = { name: string; description: string; uri: string }

/** Makes a token in a collection that its creator has. */
export const generateTransferCreateNft = ({
  creator,
  collectionName,
  name,
  description,
  supply,
  uri,
  maximum = defaultMaximum,
  royaltyPayee = creator,
  royaltyPointsDenominator = 0,
  royaltyPointsNumerator = 0,
  propertyKeys = [],
  propertyValues = [],
  propertyTypes = [],
}: Described & {
  creator: string
  collectionName: string
  supply: number | bigint
  maximum?: bigint
  royaltyPayee?: string
  royaltyPointsDenominator?: number
  royaltyPointsNumerator?: number
  propertyKeys?: string[]
  propertyValues?: string[]
  propertyTypes?: string[]
}): AptosPayload => ({
  type: ENTRY_FUNCTION_PAYLOAD,
  function: CREATE_TOKEN_FUNC,
  type_arguments: [],
  arguments: [
    collectionName,
    name,
    description,
    String(supply),
    String(maximum),
    uri,
    royaltyPayee,
    String(royaltyPointsDenominator),
    String(royaltyPointsNumerator),
    // What may change later: maximum, address, royalty, description, properties.
    [false, false, false, false, false],
    propertyKeys,
    propertyValues,
    propertyTypes,
  ],
})

export const generateTransferCreateCollection = ({ name, description, uri }: Described): AptosPayload => ({
  type: ENTRY_FUNCTION_PAYLOAD,
  function: CREATE_COLLECTION_FUNC,
  type_arguments: [],
  // What may change later: description, address, maximum.
  arguments: [name, description, uri, String(defaultMaximum), [false, false, false]],
})
