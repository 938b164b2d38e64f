type Field = { name: string; type: string }

const domainFields: Field[] = [
  { name: 'name', type: 'string' },
  { name: 'version', type: 'string' },
  { name: 'chainId', type: 'uint256' },
  { name: 'verifyingContract', type: 'address' },
  { name: 'salt', type: 'bytes32' },
]

/** Those of EIP-712, for a dapp that doesn't declare them. */
export const listDomainFields = (domain: Record<string, unknown>): Field[] =>
  domainFields.filter(({ name }) => domain[name] != null)
