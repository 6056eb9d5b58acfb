const isBlank = ({ type, value, expression }) =>
  type === 'JSXText' ? value.trim() === '' : expression?.type === 'JSXEmptyExpression';

const isElement = ({ type, consequent, alternate, right }) =>
  type === 'ConditionalExpression'
    ? isElement(consequent) && isElement(alternate)
    : type === 'LogicalExpression'
      ? isElement(right)
      : type === 'JSXElement';

/**
 * Refuses a text that stands loose beside other texts or elements. Browsers that translate a page
 * replace it by elements of their own. React then changes a text that is no longer on the page, or
 * fails.
 */
export const textsRule = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      loose:
        'When a browser translates the page, React can no longer update this text. Join it with the text beside it into one string, or put it into a Text of its own.',
    },
  },
  create({ report }) {
    const check = ({ openingElement, children }) => {
      const name = openingElement?.name;
      const holdsText = (name?.property ?? name)?.name === 'Text';
      const isLoose = ({ type, expression }) =>
        type === 'JSXText' ||
        expression?.type === 'TemplateLiteral' ||
        (holdsText && expression !== undefined && !isElement(expression));
      const parts = children.filter((child) => !isBlank(child));
      const loose = parts.length > 1 && parts.find(isLoose);
      if (loose) report({ node: loose, messageId: 'loose' });
    };
    return { JSXElement: check, JSXFragment: check };
  },
};
