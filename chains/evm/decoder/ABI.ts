import { Interface } from 'ethers'
import type { JsonFragment } from 'ethers'

const toJson = (functions: string[]): JsonFragment[] => JSON.parse(new Interface(functions).formatJson())

/** The functions of the contracts that the wallet knows. */
export const ABI = {
  ERC20: toJson([
    'function name() view returns (string)',
    'function symbol() view returns (string)',
    'function decimals() view returns (uint8)',
    'function totalSupply() view returns (uint256)',
    'function balanceOf(address owner) view returns (uint256)',
    'function allowance(address owner, address spender) view returns (uint256)',
    'function transfer(address to, uint256 value) returns (bool)',
    'function transferFrom(address from, address to, uint256 value) returns (bool)',
    'function approve(address spender, uint256 value) returns (bool)',
    'function increaseAllowance(address spender, uint256 addedValue) returns (bool)',
    // Its name in tokens of 2017 and 2018, some of which are large.
    'function increaseApproval(address spender, uint256 addedValue) returns (bool)',
  ]),
  ERC721: toJson([
    'function safeTransferFrom(address from, address to, uint256 tokenId)',
    'function safeTransferFrom(address from, address to, uint256 tokenId, bytes data)',
    'function transferFrom(address from, address to, uint256 tokenId)',
    'function approve(address to, uint256 tokenId)',
    'function setApprovalForAll(address operator, bool approved)',
  ]),
  ERC1155: toJson([
    'function safeTransferFrom(address from, address to, uint256 id, uint256 value, bytes data)',
    'function safeBatchTransferFrom(address from, address to, uint256[] ids, uint256[] values, bytes data)',
    'function setApprovalForAll(address operator, bool approved)',
  ]),
  /** One sender, many recipients. */
  BATCH_TRANSFER: toJson([
    'function disperseEther(address[] recipients, uint256[] values) payable',
    'function disperseToken(address token, address[] recipients, uint256[] values)',
  ]),
  /** Of a contract that manages the allowances of many tokens, and of tokens and lenders with names of their own for them. */
  ALLOWANCES: toJson([
    'function approve(address token, address spender, uint160 amount, uint48 expiration)',
    'function approveAndCall(address spender, uint256 amount, bytes data)',
    'function authorizeOperator(address spender)',
    'function approveDelegation(address spender, uint256 amount)',
    'function allow(address spender, bool isAllowed)',
    'function setAuthorization(address spender, bool isAllowed)',
    'function setOperator(address spender, bool isAllowed)',
  ]),
  /** One call that carries others. */
  MULTICALL: toJson([
    'function multicall(bytes[] calls) payable',
    'function multicall(uint256 deadline, bytes[] calls) payable',
  ]),
}
