import { ProductCard, type ProductCardProps } from '../products/product-card';
import type { FoodLibrary } from './use-food-library';

type LibraryProductProps = Pick<
  ProductCardProps,
  'product' | 'initialAmountG' | 'folder' | 'onFolder'
> & { library: FoodLibrary };

/** A `ProductCard` connected to the library. */
export function LibraryProduct({ library, product, ...rest }: LibraryProductProps) {
  return (
    <ProductCard
      {...rest}
      product={product}
      favorite={library.favorites.data?.codes.has(product.code) ?? false}
      contextual={library.mealContext !== null}
      saving={library.saving}
      onFavorite={(grams) => library.toggleFavorite(product, grams)}
      onBasket={(grams) => library.addToBasket(product, grams)}
      onToday={(grams) => library.addProduct(product, grams)}
    />
  );
}
