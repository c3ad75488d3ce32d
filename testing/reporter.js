const {DefaultReporter} = require('@jest/reporters');

/** Says nothing of files that pass, nor what they wrote to their console: a red run tells what broke, and no more. */
module.exports = class extends DefaultReporter {
  printTestFileHeader(path, config, result) {
    const hasTold = ({status, retryReasons}) => status === 'failed' || retryReasons?.length > 0;
    if (result.testExecError || result.testResults.some(hasTold)) super.printTestFileHeader(path, config, result);
  }
};
