// SPDX-License-Identifier: MIT
pragma solidity 0.8.30;

// While a node answers one question, it takes the place of an account's own code, and tells what a call changes. Elsewhere it
// only counts.
// solc 0.8.30 made `orderTrialCode` of it: evmVersion "istanbul", viaIR, optimizer with 1 run, without metadata and
// revert strings; of the result, evm.deployedBytecode.
contract OrderTrial {
    struct Call { address to; uint256 value; bytes data; }
    struct Holding { address token; address owner; }

    // Only the last call has to succeed: some tokens refuse to take back an approval that isn't there.
    function run(Call[] calldata calls, Holding[] calldata holdings)
        external
        returns (uint256[] memory earlier, uint256[] memory later)
    {
        uint256 last = calls.length - 1;
        for (uint256 i = 0; i < last; i++) send(calls[i]);
        earlier = count(holdings);
        require(send(calls[last]));
        later = count(holdings);
    }

    function send(Call calldata one) private returns (bool isDone) {
        (isDone, ) = one.to.call{value: one.value}(one.data);
    }

    // The empty token is the coin. What isn't a token holds nothing. Asked otherwise than by `staticcall`, a thief's contract
    // could pay what is counted next.
    function count(Holding[] calldata holdings) public view returns (uint256[] memory amounts) {
        amounts = new uint256[](holdings.length);
        for (uint256 i = 0; i < amounts.length; i++) {
            (address token, address owner) = (holdings[i].token, holdings[i].owner);
            if (token == address(0)) {
                amounts[i] = owner.balance;
                continue;
            }
            (, bytes memory answer) = token.staticcall{gas: 500_000}(abi.encodeWithSignature("balanceOf(address)", owner));
            if (answer.length == 32) amounts[i] = abi.decode(answer, (uint256));
        }
    }

    // Contracts ask whoever has code whether they take coins and NFTs. "Yes" is the name of the question.
    fallback(bytes calldata question) external payable returns (bytes memory) {
        return abi.encode(bytes4(question));
    }
}
