// Jest doesn't support `import()`, so replace it with an asynchronous `require`.
module.exports = ({template}) => {
  const build = template.expression('Promise.resolve().then(() => require(SOURCE))');
  const replace = (path, source) => path.replaceWith(build({SOURCE: source}));
  return {
    visitor: {
      ImportExpression: path => replace(path, path.node.source),
      CallExpression: path => path.node.callee.type === 'Import' && replace(path, path.node.arguments[0]),
    },
  };
};
